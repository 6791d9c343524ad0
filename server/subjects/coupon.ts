import { timeFormat } from '../../src/common/time'
import { paged, refuse } from '../base/call'
import type { Call, Routes } from '../records/call'
import { messages } from '../records/chat'
import { coupons, giveCoupon, usableCoupons } from '../records/coupon'
import type { Count } from '../records/statistics'

export const counters: Count = (user) => ({ dynamic: { coupon: usableCoupons(user).length } })

/** Claims the coupon of a card that customer service has sent. */
function claim({ input, user }: Call) {
  const found = messages().find(({ id, to_id }) => id === input.number('chat_msg_id') && to_id === user.id)
  const card = found?.message
  if (card?.type !== 'fullreduction' || card.message_id !== input.number('coupon_id')) refuse('优惠券不存在')
  if (card.receive) refuse('您已经领取过这张优惠券')
  if (card.effectivetime * 1000 < Date.now()) refuse('优惠券已过期')
  const { price, limitprice } = card
  const expirationtime_text = timeFormat(card.effectivetime, 'yyyy-mm-dd hh:MM:ss')
  giveCoupon(user.id, 2, { title: '满减券', price, limitprice, expirationtime_text })
  card.receive = 1
}

export const routes: Routes = {
  /** Without a type those of every kind, as for a feedback. */
  'GET /v1/rededa.coupon/index': ({ user, input }) =>
    paged(
      coupons()
        .filter(({ user_id }) => user_id === user.id)
        .filter(({ type }) => input.text('type') === '' || type === input.number('type'))
        .filter(({ feedback_id }) => !input.number('feedback_id') || feedback_id === input.number('feedback_id'))
        .map(({ user_id: _u, order_ids: _o, feedback_id: _f, ...coupon }) => ({
          ...coupon,
          status_text: coupon.status ? '已使用' : '未使用',
        })),
      input,
    ),
  'POST /v1.rededa.operationaltools.generatecoupon/receiveCoupon': claim,
}
