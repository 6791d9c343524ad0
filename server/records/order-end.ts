import { CommentState, OrderState } from '../../src/types/order'
import { VisitStatus } from '../../src/types/visit'
import { toTimestamp } from '../../src/common/time'
import { nextId } from '../base/call'
import { DAY, now } from '../base/time'
import type { Order } from './order'
import { changeCards, notifyOwner } from './order-news'
import { plan } from './order-plan'
import { holderOf } from './people'
import { reviews, type Review } from './review'
import { payRewards } from './rewards'

/**
 * Ends orders after their last visit. The user confirms and reviews an order, or the platform does so after some days.
 */

/** How many days after the last visit the platform confirms and reviews an order. */
const CONFIRM_DAYS = 7
const REVIEW_DAYS = 15

/** Returns the whole days from `moment` until `days` days after the last visit. */
function daysUntil(moment: number, { visits, transport }: Order, days: number): number {
  const lastDay = [transport?.departuredate ?? '', ...visits.map(({ servicedate }) => servicedate)].sort().at(-1)
  return lastDay && moment ? Math.max(0, Math.ceil((toTimestamp(lastDay) / 1000 - moment) / DAY)) + days : days
}

/**
 * Returns how many days the user has for confirming and for reviewing the order. The first number counts from the time
 * when the sitter accepted the order, the second from the time when the sitter first set out.
 */
export const daysToEnd = (order: Order) => ({
  receiving: daysUntil(order.delivertime, order, CONFIRM_DAYS),
  comment: daysUntil(order.taketime, order, REVIEW_DAYS),
})

/** Completes an order that has been served, as its user or the platform confirms. */
export function completeOrder(order: Order) {
  Object.assign(order, { state: OrderState.Completed, hasPet: false })
  for (const visit of order.visits) if (visit.status < VisitStatus.Served) visit.status = VisitStatus.Served
  changeCards(order, 'serviceFinishToUser', { orderstate: order.state })
  payRewards(order)
  plan(order, order.taketime + daysToEnd(order).comment * DAY - now(), (order) => {
    if (order.iscommentnum) return
    addReview(order, silentReview)
    notifyOwner(order, {
      title: '订单已自动评价',
      content: `您还没有评价${order.title}订单，系统已默认好评，可以修改一次。`,
      modules: 'orderfinish',
    })
  })
}

export const awaitConfirmation = (order: Order) =>
  plan(order, order.delivertime + daysToEnd(order).receiving * DAY - now(), (order) => {
    completeOrder(order)
    notifyOwner(order, {
      title: '订单已自动确认',
      content: `您的${order.title}订单已自动确认完成，欢迎评价这次服务。`,
      modules: 'orderfinish',
    })
  })

type NewReview = Pick<Review, 'content' | 'images' | 'isAnonymous' | 'score' | 'ratings'>

const silentReview: NewReview = { content: '宠主没有填写评价，系统默认好评', images: [], isAnonymous: true, score: 5 }

/** Adds a review, which the user can change once. */
export function addReview(order: Order, review: NewReview) {
  reviews().unshift({
    id: nextId(),
    order_id: order.id,
    goods_id: order.goods_id,
    user_id: order.user_id,
    courier_id: holderOf(order.peisongid)?.id ?? 0,
    createtime: now(),
    up: 0,
    ...review,
  })
  Object.assign(order, { iscomment: CommentState.Changeable, iscommentnum: 1 })
  changeCards(order, 'serviceFinishToUser', { isComment: 1, commentBtn: '查看评价' })
}
