/*
 * Checks and stores what users enter about themselves. Two routes share update, which runs each
 * field that was sent through its check on a copy of the account and takes the copy over only at
 * the end. The check functions return the value to store or refuse, so they can stand directly in
 * an assignment.
 */
import { mostLetters } from '../../src/common/limits'
import type { AccountSwitches } from '../../src/types/account'
import { FIRST_YEAR, type AppAbout } from '../../src/types/profile'
import type { Input } from '../base/call'
import { refuse } from '../base/call'
import { isDay } from '../base/time'
import { ownPicture } from '../base/uploads'
import type { Account } from '../records/account'
import type { Routes } from '../records/call'
import { nicknameFault } from '../records/account-names'

/** The profiles of users, and the settings of what others may see. */

function checkNickname(nickname: string, user: Account): string {
  const fault = nicknameFault(nickname, user)
  return fault ? refuse(fault) : nickname
}

function checkBirthday(birthday: string): string {
  // isDay comes first, so only a real day is compared with the present. An empty birthday is
  // accepted below and clears the field.
  const isPast = isDay(birthday) && Date.parse(birthday) <= Date.now()
  return !birthday || isPast ? birthday : refuse('请选择正确的生日')
}

/** Returns the year as a text, or "" for 0, which stands for no year. */
function checkYear(year: number): string {
  if (!year) return ''
  // Both ends are allowed, FIRST_YEAR and the current year. A fraction such as 2020.5 is refused.
  const isYear = Number.isInteger(year) && year >= FIRST_YEAR && year <= new Date().getFullYear()
  return isYear ? String(year) : refuse('请选择正确的养宠时间')
}

const checkFlag = (value: number) => (value === 0 || value === 1 ? value : refuse('参数不正确'))

/**
 * Each name is both a field of the request and a key of switches, so the loop in update handles a
 * new switch once it is listed here.
 */
const switchFields: (keyof AccountSwitches)[] = [
  'isemailsend',
  'issignin',
  'ispersonaldynamic',
  'isservicereport',
  'isfocusfan',
  'isshowyearcost',
]

/** Changes the fields that the request contains. If one of them is refused, none is changed. */
function update(user: Account, input: Input) {
  // A deep copy is needed because kejcrmuser and switches are objects of their own. With a shallow
  // copy, a change to them would stay even if a later field were refused.
  const draft = structuredClone(user)
  const { kejcrmuser, switches } = draft
  // has tells a missing field from an empty one: a missing bio stays as it is, while an empty one
  // replaces the old text.
  if (input.has('nickname')) draft.nickname = checkNickname(input.text('nickname'), user)
  if (input.has('bio')) draft.bio = input.text('bio', mostLetters.bio, '个人简介')
  if (input.has('gender')) draft.gender = checkFlag(input.number('gender'))
  if (input.has('birthday')) draft.birthday = checkBirthday(input.text('birthday'))
  if (input.has('avatar')) draft.avatar = ownPicture(user, input.text('avatar'))
  if (input.has('clearertime')) kejcrmuser.clearertime = checkYear(input.number('clearertime'))
  if (input.has('hudong')) kejcrmuser.hudong = checkFlag(input.number('hudong'))
  for (const field of switchFields) if (input.has(field)) switches[field] = checkFlag(input.number(field))
  // Writes into the existing account object instead of replacing it, so whoever holds a reference
  // to it sees the new values.
  Object.assign(user, draft)
}

export const routes: Routes = {
  'POST /v1/rededa/user/uservalidate/checkUserNickname': ({ input, user }) => {
    // Gives no result of its own: the nickname is fine if the call isn't refused.
    checkNickname(input.text('nickname'), user)
  },

  'POST /v1/rededa/kejcrmuser/profile': ({ input, user }) => {
    update(user, input)
    return { avatar: user.avatar }
  },

  'POST /v1/rededa/kejcrmuser/updateUserData': ({ input, user }) => update(user, input),

  'GET /v1/vururada/common/about': (): AppAbout => ({
    name: 'Tovimo',
    logo: '/assets/addons/vururada/img/common/logo.png',
    copyright: 'Tovimo宠物服务平台',
  }),
}
