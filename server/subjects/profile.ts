import type { AccountSwitches, AppAbout, ThemeCatalogue } from '../../src/types/account'
import type { Input } from '../base/call'
import { refuse } from '../base/call'
import { isDay } from '../base/time'
import { ownPicture } from '../base/uploads'
import { accounts, type Account } from '../records/account'
import type { Routes } from '../records/call'
import { themeOf, userNoOf } from '../records/post-author'

/** What users tell about themselves, and what others may see of it. */

const FIRST_YEAR = 1940

const reserved = /tovimo|官方|客服|管理员/i

function checkNickname(nickname: string, user: Account): string {
  if (!nickname) refuse('请输入昵称')
  if (nickname.length > 32) refuse('昵称不能超过32个字符')
  if (reserved.test(nickname)) refuse('昵称不能包含官方用语')
  if (accounts().some((other) => other !== user && other.nickname === nickname)) refuse('该昵称已被使用')
  return nickname
}

function checkBio(bio: string): string {
  return bio.length > 100 ? refuse('个人简介不能超过100字') : bio
}

function checkBirthday(birthday: string): string {
  const isPast = isDay(birthday) && Date.parse(birthday) <= Date.now()
  return !birthday || isPast ? birthday : refuse('请选择正确的生日')
}

/** 0 for never set. */
function checkYear(year: number): string {
  if (!year) return ''
  const isYear = Number.isInteger(year) && year >= FIRST_YEAR && year <= new Date().getFullYear()
  return isYear ? String(year) : refuse('请选择正确的养宠时间')
}

const checkFlag = (value: number) => (value === 0 || value === 1 ? value : refuse('参数不正确'))

const switchFields: (keyof AccountSwitches)[] = [
  'isemailsend',
  'issignin',
  'ispersonaldynamic',
  'isservicereport',
  'isfocusfan',
  'isshowyearcost',
]

/** Sets what was sent: all of it, or nothing when a part is refused. A user name stays as it was given. */
function update(user: Account, input: Input) {
  const draft = structuredClone(user)
  const { kejcrmuser, switches } = draft
  if (input.has('nickname')) draft.nickname = checkNickname(input.text('nickname'), user)
  if (input.has('bio')) draft.bio = checkBio(input.text('bio'))
  if (input.has('gender')) draft.gender = checkFlag(input.number('gender'))
  if (input.has('birthday')) draft.birthday = checkBirthday(input.text('birthday'))
  if (input.has('avatar')) draft.avatar = ownPicture(user, input.text('avatar'))
  if (input.has('clearertime')) kejcrmuser.clearertime = checkYear(input.number('clearertime'))
  if (input.has('hudong')) kejcrmuser.hudong = checkFlag(input.number('hudong'))
  for (const field of switchFields) if (input.has(field)) switches[field] = checkFlag(input.number(field))
  Object.assign(user, draft)
}

const themes: ThemeCatalogue['list'] = [
  { id: 1, name: '暖阳米', image: '/uploads/scene/5.png', color: '#e9dacd' },
  { id: 2, name: '草地绿', image: '/uploads/scene/9.png', color: '#cfe3c4' },
  { id: 3, name: '窗边蓝', image: '/uploads/scene/8.png', color: '#cddff0' },
  { id: 4, name: '拥抱粉', image: '/uploads/scene/17.png', color: '#f6d5d3' },
  { id: 5, name: '夜空紫', image: '/uploads/scene/16.png', color: '#cfcbe8' },
  { id: 6, name: '午后橙', image: '/uploads/scene/24.png', color: '#f8dcb8' },
  { id: 7, name: '雪地白', image: '/uploads/scene/28.png', color: '#dfe8ee' },
  { id: 8, name: '生日黄', image: '/uploads/scene/15.png', color: '#f9e6a8' },
]

export const routes: Routes = {
  'POST /v1/rededa/user/uservalidate/checkUserNickname': ({ input, user }) => {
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

  'POST /v1/vururada/find/user/getTheme': ({ user }): ThemeCatalogue => {
    const { avatar, nickname } = user
    return { user_no: userNoOf(user.id), user: { avatar, nickname }, ...themeOf(user.id), list: themes }
  },
}
