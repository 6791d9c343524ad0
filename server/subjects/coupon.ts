/*
 * Answers requests about the coupons of the signed-in user. Lists are filtered for that user and
 * then cut into pages, while offers and welcome coupons come from the coupon records. Cards sent
 * by customer service take another path: they stay inside chat messages until collectFromChat
 * turns one into a coupon. The card's receive field links the two halves, since collecting sets it
 * and generatedCoupons reports it as status.
 */
import { CouponType, type GeneratedCoupon } from '../../src/types/coupon'
import { momentText, now } from '../base/time'
import { paged, pageOf, refuse } from '../base/call'
import type { Call, Routes } from '../records/call'
import { messages, type StoredMessage } from '../records/chat'
import {
  couponRecord,
  coupons,
  giveCoupon,
  offeredCoupons,
  pastCoupons,
  collectCoupon,
  usableCoupons,
} from '../records/coupon'
import { giveNewUserCoupons } from '../records/coupon-welcome'
import type { Counter } from '../records/statistics'

export const counters: Counter = (user) => ({ dynamic: { coupon: usableCoupons(user).length } })

/** Lists usable coupons, past coupons, or the reward for a feedback. Without a type, it lists all kinds. */
function listCoupons({ user, input }: Call) {
  const feedback = input.number('feedback_id')
  // A feedback id wins over the used flag, so the reward is found whether or not it is still
  // usable.
  const matchingCoupons = feedback
    ? coupons().filter(({ user_id, feedback_id }) => user_id === user.id && feedback_id === feedback)
    : (input.number('used') ? pastCoupons : usableCoupons)(user)
  const couponsOfType = matchingCoupons.filter(({ type }) => input.text('type') === '' || type === input.number('type'))
  return pageOf(couponsOfType, input, couponRecord)
}

/* ---- coupons that customer service sends as cards of the chat ---- */

const cardOf = ({ message }: StoredMessage) => (message.type === 'fullreduction' ? message : undefined)

function collectFromChat({ input, user }: Call) {
  const foundMessage = messages().find(({ id, to_id }) => id === input.number('chat_msg_id') && to_id === user.id)
  const card = foundMessage && cardOf(foundMessage)
  // A wrong message id, someone else's message and a message without a card all leave card
  // undefined, so they end in the same refusal as a wrong coupon id.
  if (card?.message_id !== input.number('coupon_id')) refuse('优惠券不存在')
  if (card.receive) refuse('您已经领取过这张优惠券')
  if (card.effectivetime < now()) refuse('优惠券已过期')
  const { price, limitprice, effectivetime } = card
  giveCoupon(user.id, CouponType.FromLimit, {
    title: '满减券',
    price,
    limitprice,
    expirationtime_text: momentText(effectivetime),
  })
  // Marked after giveCoupon, so that a failure there leaves the card open for another try. The
  // mark makes the next request fail above.
  card.receive = 1
}

/** Newest first. */
const generatedCoupons = ({ user }: Call): GeneratedCoupon[] =>
  messages()
    .filter(({ to_id }) => to_id === user.id)
    .flatMap((storedMessage) => {
      const card = cardOf(storedMessage)
      // An empty array makes flatMap drop the message. A card whose time equals now is still
      // listed, as it can still be collected.
      if (!card || card.effectivetime < now()) return []
      const { message_id: id, receive: status, price, limitprice, effectivetime } = card
      return { id, status, price, limitprice, effectivetime_text: momentText(effectivetime), chat_id: storedMessage.id }
    })
    .reverse()

export const routes: Routes = {
  'GET /v1/rededa.coupon/index': listCoupons,
  'GET /v1/rededa.coupon/getUnclaimedCoupons': ({ user }) => offeredCoupons(user).map(couponRecord),
  'POST /v1/rededa.coupon/receive': ({ user, input }) => collectCoupon(user, input.number('id')),
  'GET /v1/rededa.coupon/newUserExclusive': ({ user }) => giveNewUserCoupons(user),
  'GET /v1.rededa.operationaltools.generatecoupon/index': (call) => paged(generatedCoupons(call), call.input),
  'POST /v1.rededa.operationaltools.generatecoupon/receiveCoupon': collectFromChat,
}
