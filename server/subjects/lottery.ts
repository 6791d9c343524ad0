/*
 * Runs a draw that costs points: it checks how often the user drew today, charges, picks a prize
 * by chance, records the draw and then grants the prize. The shared list in `draws` is the only
 * state kept here, and the daily limit, the user's own history and the list of winners are all
 * derived from it. New draws go to the front, so readers get the newest first without sorting.
 */
import { CouponType } from '../../src/types/coupon'
import type { Lottery, LotteryPrize, LotteryWinner, PrizeRecord } from '../../src/types/lottery'
import { platformDay } from '../../src/common/time'
import { paged, refuse } from '../base/call'
import { DAY, momentText, now } from '../base/time'
import { state } from '../base/world'
import { accountById, type Account } from '../records/account'
import type { Call, Needs, Routes } from '../records/call'
import { giveCoupon } from '../records/coupon'
import { faceOf, members } from '../records/people'
import { changePoints } from '../records/points'

/** The lucky draw. Its cost and its chances are also stated in the rules that users read. */

const COST = 20
const DRAWS_A_DAY = 10

interface Prize extends LotteryPrize {
  /**
   * Absent for the blank prize. It is a function and not data, so the routes strip it before they
   * answer with a prize.
   */
  grant?: (user: Account) => void
}

const points = (id: number, amount: number, probability: number): Prize => ({
  id,
  type: 'integral',
  title: `${amount}积分`,
  probability,
  grant: (user) => changePoints(user, amount, `抽奖获得${amount}积分`),
})
const coupon = (id: number, price: number, probability: number): Prize => ({
  id,
  type: 'coupon',
  title: `${price}元红包`,
  probability,
  grant: (user) => giveCoupon(user.id, CouponType.Plain, { title: '抽奖通用红包', price: `${price}.00` }),
})

/** The chances of these prizes are in per cent and add up to 100. */
const prizes: Prize[] = [
  points(1, 5, 24),
  coupon(2, 5, 5),
  points(3, 20, 12),
  { id: 4, type: 'noprize', title: '谢谢参与', probability: 32 },
  points(5, 100, 1),
  points(6, 10, 20),
  coupon(7, 20, 1),
  points(8, 50, 5),
]

interface Draw extends Pick<LotteryPrize, 'title' | 'type'> {
  user_id: number
  createtime: number
}

/**
 * The default time is evaluated at each call, so a new draw gets the current moment while the
 * seeded ones pass their own.
 */
const drawOf = (user_id: number, { title, type }: Prize, createtime = now()): Draw => ({
  user_id,
  title,
  type,
  createtime,
})

/** Newest first. */
const draws = state(() => [drawOf(1, prizes[2]!, now() - 6 * DAY), drawOf(1, prizes[3]!, now() - 7 * DAY)])

const drawsOf = (user: Account) => draws().filter(({ user_id }) => user_id === user.id)

/** Returns the prize for a random number from 0 to 1. */
function pick(chance: number): Prize {
  // Subtracts each chance in turn until the rest falls below 0. For 0.27 that is 27 - 24 = 3, then
  // 3 - 5 = -2, so prize 2 wins. `Math.random()` stays below 1, hence a prize is found as long as
  // the chances add up to 100; a chance of exactly 1 would find none.
  let chanceLeft = chance * 100
  return prizes.find(({ probability }) => (chanceLeft -= probability) < 0)!
}

function draw({ user }: Call): LotteryPrize {
  // Blank draws count towards the limit too.
  const today = drawsOf(user).filter(({ createtime }) => platformDay(createtime) === platformDay())
  if (today.length >= DRAWS_A_DAY) refuse(`每天最多抽${DRAWS_A_DAY}次，明天再来吧`)
  // Charging comes before the pick, so a charge that throws leaves neither a draw nor a prize
  // behind.
  changePoints(user, -COST, '幸运大抽奖')
  const { grant, ...prize } = pick(Math.random())
  draws().unshift(drawOf(user.id, prize))
  grant?.(user)
  return prize
}

function winners(): LotteryWinner[] {
  // The empty array drops blank draws and users whose account can't be found.
  const winningUsers = draws().flatMap(({ user_id, title, type }) => {
    const user = accountById(user_id)
    return user && type !== 'noprize' ? { title, user: faceOf(user) } : []
  })
  // The index runs through 0, 2, 1 and starts over, so these members win 5 points, 20 points or
  // the 5 yuan coupon, never the blank at index 3.
  const winningMembers = members.map((member, at) => ({ title: prizes[(at * 5) % 3]!.title, user: faceOf(member) }))
  return [...winningUsers, ...winningMembers]
}

export const needs: Needs = {
  'GET /v1/rededa/lottery/prize/index': 'sort order',
  'POST /v1/rededa/lottery/record/getWinningRecords': 'limit',
}

export const routes: Routes = {
  'GET /v1/rededa/lottery/prize/index': (): Lottery => ({
    lottery_consumes_points: COST,
    prize: prizes.map(({ grant: _, ...prize }) => prize),
  }),
  'POST /v1/rededa/lottery/record/getWinningRecords': ({ input }) => winners().slice(0, input.count('limit', 10)),
  'GET /v1/rededa/lottery/prize/beginLottery': draw,
  'GET /v1/rededa/lottery/record/index': ({ user, input }) =>
    paged(
      drawsOf(user).map(({ title, type, createtime }): PrizeRecord => ({
        title,
        type,
        createtime_text: momentText(createtime),
      })),
      input,
    ),

  /** The draw page of the platform's website is part of the app's own build. */
  'GET /index/rededa/lottery/index.html': ({ input }) => {
    // URLSearchParams escapes the values, so a token that contains & or = arrives whole.
    const query = new URLSearchParams(['data', 'winlist', 'token'].map((name) => [name, input.text(name, Infinity)]))
    return new Response(null, { status: 302, headers: { Location: `/hybrid/html/lucky/index.html?${query}` } })
  },
}
