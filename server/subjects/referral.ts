/*
 * Answers the calls about inviting friends: a user's link or its QR picture, the income that the
 * friends' orders have brought, and a ranking by income. The income page and the ranking read the
 * same stored earnings and add them up with one function, so both count paid earnings and leave
 * out pending ones. The QR picture is the one thing written here: it goes into the shared uploads,
 * and the answer carries its path.
 */
import type { Invitation, InviteCode, ReferralEarning, ReferralIncome, ReferralRanking } from '../../src/types/referral'
import { bcsum } from '../../src/common/decimal'
import { money } from '../../src/common/number'
import { pageOf } from '../base/call'
import { grouped } from '../base/rows'
import { momentText } from '../base/time'
import { uploads } from '../base/uploads'
import { drawCode } from '../pictures/code'
import { accounts, type Account } from '../records/account'
import type { Call, Routes } from '../records/call'
import { faceOf, members, personOf } from '../records/people'
import { billKey, earnings, type Earning } from '../records/referral'
import { billsOf } from '../records/wallet'

/** Users earn a share of the orders of friends whom they have invited. */

/** Returns the user's invitation link, or for type 2 a picture of its QR code. */
function invite({ user, input, origin }: Call): Invitation | InviteCode {
  const invitation = { encryptId: String(user.id), url: `${origin}/pages/index?s=${user.id}` }
  if (input.number('type') !== 2) return invitation
  const path = `/uploads/invite/${user.id}.png`
  const file = new File([drawCode(invitation.url, { isRound: true })], 'invite.png', { type: 'image/png' })
  uploads().set(path, { user_id: user.id, file })
  return { url: path }
}

const earningsOf = (user: { id: number }) => earnings().filter(({ user_id }) => user_id === user.id)
const total = (rows: Earning[]) => bcsum(rows.flatMap(({ price, isPaid }) => (isPaid ? price : [])))

/**
 * The price is checked first, because an earning of 0 is shown as refunded whether or not it is a
 * first order or paid.
 */
function sourceOf({ isFirst, price, isPaid }: Earning): string {
  if (!Number(price)) return '好友订单（已退款）'
  return `${isFirst ? '好友首单' : '好友订单'}${isPaid ? '' : '（待入账）'}`
}

/**
 * A friend who can't be found gives an empty avatar, and an earning without a matching bill has no
 * moneylog.
 */
function earningRecord(user: Account, earning: Earning): ReferralEarning {
  const { id, title, price, ordertime, friend_user_id } = earning
  const friend = personOf(friend_user_id)
  return {
    id,
    title,
    price,
    ordertime_text: momentText(ordertime),
    type_text: sourceOf(earning),
    user: { avatar: friend?.avatar ?? '' },
    moneylog: billsOf(user).find(({ service_ids }) => service_ids === billKey(earning)),
  }
}

function income({ user, input }: Call): ReferralIncome {
  const ownEarnings = earningsOf(user)
  return {
    income: total(ownEarnings),
    list: pageOf([...ownEarnings].reverse(), input, (earning) => earningRecord(user, earning)),
  }
}

const RANKED = 50
/** The rank of a member whose account is closed. */
const CLOSED_ACCOUNT = 6

function ranking({ user }: Call): ReferralRanking {
  const earnedBy = grouped(earnings(), ({ user_id }) => user_id)
  // The amounts of the members are computed and fall by 13% from one to the next: 3286.4, then
  // 3286.4 * 0.87 = 2859.168 before formatting. Equal amounts keep this order, members before
  // accounts.
  const allRanks = [
    ...members.map((member, at) => ({
      id: member.id,
      tprice: money(3286.4 * 0.87 ** at),
      user: at === CLOSED_ACCOUNT ? undefined : faceOf(member),
    })),
    ...accounts().map((account) => ({ id: account.id, tprice: total(earnedBy(account.id)), user: faceOf(account) })),
  ].sort((one, other) => Number(other.tprice) - Number(one.tprice))
  // The rank is looked up in the full ranking, so a user beyond the 50 shown rows, or without
  // income, still gets a number. An id that isn't there gives -1 + 1 = 0.
  return {
    list: allRanks
      .filter(({ tprice }) => Number(tprice))
      .slice(0, RANKED)
      .map(({ id: _, ...row }) => row),
    rankNum: allRanks.findIndex(({ id }) => id === user.id) + 1,
  }
}

export const routes: Routes = {
  'GET /v1/rededa/promote/add': invite,
  'POST /v1/rededa/promote/add': invite,
  'GET /v1/rededa/promoteorder/index': income,
  'POST /v1/rededa/promoteorder/rank': ranking,
}
