import { bcadd } from '../../src/common/decimal'
import { refuse } from '../base/call'
import { retainOnly } from '../base/rows'
import { allStates, isRecord, withNestedValues } from '../base/world'
import type { Account } from './account'
import { addresses, setDefault } from './address'
import { mergeAnnualCards } from './cards'
import { messages } from './chat'
import { coupons } from './coupon'
import { lostWelcomeCoupons } from './coupon-welcome'
import { favourites } from './favourites'
import { follows } from './follow'
import { likes } from './like'
import { closeAccount, devices } from './login'
import { mergeTasks } from './points-task'
import { collectedShopCoupons } from './shop-coupon'
import { workAddresses } from './work-address'

/** Merges two accounts of one person, once a phone number or a WeChat account has proved that both are theirs. */

/** The fields that hold the id of a record's owner, in the records of all subjects. */
const OWNER_FIELDS = ['user_id', 'form_uid', 'to_id', 'share_user_id', 'inviter', 'payer_id', 'friend_user_id', 'by']

/**
 * Returns the owner fields of all records that belong to the user. Sessions are left out, as they end with the account.
 */
const ownerFieldsOf = (userId: number) =>
  withNestedValues(allStates().filter((state) => state !== devices()))
    .filter(isRecord)
    .flatMap((record) => OWNER_FIELDS.filter((field) => record[field] === userId).map((field) => ({ record, field })))

/** Returns a filter that removes duplicates, because both accounts may have liked or followed the same. */
function isFirst<Row>(keyOf: (row: Row) => unknown[]) {
  const knownKeys = new Set<string>()
  return (row: Row) => knownKeys.size < knownKeys.add(keyOf(row).join()).size
}

const isVerified = ({ kejcrmuser }: Account) => kejcrmuser.realnameauthentication === 1

/**
 * Returns the account that remains: the one with a verified real name, otherwise the one that the user is logged in
 * with.
 */
export function remainingAccount(user: Account, other: Account): Account {
  if (user.status !== 'normal' || other.status !== 'normal') refuse('账号封禁期间不能合并')
  if (isVerified(user) && isVerified(other)) refuse('两个账号都已实名认证，无法合并')
  return isVerified(other) ? other : user
}

/** Moves everything from one account to the other and closes it. Returns the account that remains. */
export function mergeAccounts(user: Account, other: Account, ownToken: string): Account {
  const keptAccount = remainingAccount(user, other)
  const closedAccount = keptAccount === user ? other : user

  const lostCoupons = lostWelcomeCoupons(keptAccount, closedAccount)
  retainOnly(coupons(), (coupon) => !lostCoupons.includes(coupon))
  const books = [addresses(), workAddresses()]
  const defaults = books.map((book) => book.find((address) => address.user_id === keptAccount.id && address.default))
  for (const { record, field } of ownerFieldsOf(closedAccount.id)) record[field] = keptAccount.id
  // Removes the chat between the two accounts, and follows from one to the other.
  retainOnly(messages(), ({ form_uid, to_id }) => form_uid !== to_id)
  retainOnly(follows(), ({ user_id, to_id }) => user_id !== to_id)
  retainOnly(
    follows(),
    isFirst(({ user_id, to_id }) => [user_id, to_id]),
  )
  retainOnly(
    favourites(),
    isFirst(({ user_id, goods_type, goods_id }) => [user_id, goods_type, goods_id]),
  )
  retainOnly(
    likes(),
    isFirst(({ user_id, type, target_id }) => [user_id, type, target_id]),
  )
  retainOnly(
    collectedShopCoupons(),
    isFirst(({ user_id, coupon_id }) => [user_id, coupon_id]),
  )
  mergeAnnualCards(keptAccount)
  defaults.forEach((address, at) => address && setDefault(address, books[at]))

  keptAccount.money = bcadd(keptAccount.money, closedAccount.money)
  keptAccount.score += closedAccount.score
  mergeTasks(keptAccount)
  keptAccount.mobile ||= closedAccount.mobile
  keptAccount.email ||= closedAccount.email
  keptAccount.password ??= closedAccount.password
  keptAccount.officialAccount ||= closedAccount.officialAccount
  keptAccount.isReturning ||= closedAccount.isReturning
  keptAccount.providers = { ...closedAccount.providers, ...keptAccount.providers }
  if (keptAccount.inviter === keptAccount.id) keptAccount.inviter = undefined
  closeAccount(closedAccount, ownToken)
  return keptAccount
}
