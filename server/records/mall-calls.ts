/*
 * Builds the table of endpoints for a mall from a description of its offers, its orders and what
 * sets it apart. Handlers for a single order get it through `ownMallOrder`, which refuses before
 * anything is changed. Lists are filtered, turned into rows and then paged.
 */
import { PointsOrderState, type Mall, type MallGoods } from '../../src/types/mall'
import { canDo, type MallAction } from '../../src/models/mall'
import { ownRecord, paged, refuse } from '../base/call'
import type { MallOffer } from '../seeds/mall'
import type { Account } from './account'
import { addresses } from './address'
import type { Call, Routes } from './call'
import { isListed, mallOrder, type KeptMallOrder, type MallOrderRecord } from './mall'

/** Endpoints that the points shop and the gift mall share. */

export function ownMallOrder<Order extends KeptMallOrder>(
  orders: readonly Order[],
  { input, user }: Call,
  action?: MallAction,
): Order {
  // Unlisted orders are filtered out first, so they get the same refusal as an unknown id.
  const order = ownRecord(orders.filter(isListed), input.number('id'), user, '订单不存在或已删除')
  const { mall, state, parcel } = order
  if (action && !canDo(action, mall, order)) {
    const isSentGift = mall === 'welfaremall' && state === PointsOrderState.Sent
    refuse(isSentGift ? '商品已寄出，不能再修改地址或取消' : '订单状态已变更，请刷新后查看')
  }
  // Applies even where `canDo` allows the change: once there is a parcel, a new address would come
  // too late.
  if (action === 'address' && parcel) refuse('快递已取件，不能再修改地址；没收到可以申请退款')
  return order
}

export const findOffer = <Offer extends MallOffer>(offers: readonly Offer[], id: number): Offer =>
  offers.find((offer) => offer.id === id) ?? refuse('该商品已下架，请看看其他商品')

export const deliveryAddress = ({ input, user }: Call, field = 'address_id') =>
  ownRecord(addresses(), input.number(field), user, '请选择收货地址')

interface Shop<Order extends KeptMallOrder, Offer extends MallOffer> {
  mall: Mall
  /** The names of the endpoints for the list of orders and for a single order. */
  calls: [list: string, detail: string]
  categories: string[]
  offers: Offer[]
  /**
   * A function, so that each request reads the current list.
   */
  orders: () => Order[]
  /** The fields of goods and orders that only this mall returns. */
  goods: (offer: Offer) => Partial<MallGoods>
  order: (order: Order) => Partial<MallOrderRecord>
  /** Refunds what an order has cost. */
  giveBack: (order: Order, user: Account) => void
}

const MOST_GOODS = 60

export function mallRoutes<Order extends KeptMallOrder, Offer extends MallOffer>(shop: Shop<Order, Offer>): Routes {
  const { mall, calls, categories, offers, orders } = shop
  const [listCall, detailCall] = calls
  // With `welfaremall`, cancelling becomes `POST /v1/rededa.welfaremall.order/cancelOrder`.
  const base = `/v1/rededa.${mall}.`

  // The mall's own fields are spread last, so they replace common ones of the same name.
  const mallGoods = (offer: Offer, origin: string): Partial<MallGoods> => ({
    id: offer.id,
    thumb: `${origin}/cdn${offer.image}`,
    title: offer.title,
    ...shop.goods(offer),
  })
  const orderRecord = (order: Order): MallOrderRecord => ({ ...mallOrder(order), ...shop.order(order) })

  return {
    // Ids are positions counted from 1, which leaves 0 to mean "all" in `goods/index`. Reordering
    // the names would move offers to other categories, since these store the number.
    [`GET ${base}category/categoryInit`]: () => categories.map((name, at) => ({ id: at + 1, name })),
    // An empty search keeps all titles, because every string includes the empty one.
    [`GET ${base}goods/index`]: ({ input, origin }: Call) =>
      paged(
        offers
          .filter(({ category }) => !input.number('category') || category === input.number('category'))
          .filter(({ title }) => title.includes(input.text('search')))
          .map((offer) => mallGoods(offer, origin)),
        input,
        MOST_GOODS,
      ),
    [`GET ${base}goods/detail`]: ({ input, origin }: Call) => {
      const offer = findOffer(offers, input.number('id'))
      // The second picture shows the goods in use.
      const album = [offer.image, `/uploads/scene/${offer.id}.png`]
      return { ...mallGoods(offer, origin), album, content: offer.content }
    },

    // Filtering makes a new array, so sorting leaves the stored order alone. Orders created in the
    // same second or instant are sorted by descending id.
    [`GET ${base}order/${listCall}`]: ({ input, user }: Call) =>
      paged(
        orders()
          .filter((order) => order.user_id === user.id && isListed(order))
          .filter(({ state }) => !input.number('state') || state === input.number('state'))
          .sort((one, other) => other.createtime - one.createtime || other.id - one.id)
          .map(orderRecord),
        input,
      ),
    [`GET ${base}order/${detailCall}`]: (call: Call) => orderRecord(ownMallOrder(orders(), call)),
    [`POST ${base}order/cancelOrder`]: (call: Call) => {
      const order = ownMallOrder(orders(), call, 'cancel')
      // Set before the refund, so `giveBack` receives an order that is already cancelled.
      order.state = PointsOrderState.Cancelled
      shop.giveBack(order, call.user)
    },
    [`POST ${base}order/delOrder`]: (call: Call) => {
      // Only marks the order; the record stays in the list.
      ownMallOrder(orders(), call, 'delete').isDeleted = true
    },
    [`POST ${base}order/editOrderAddress`]: (call: Call) => {
      // The order is checked before the address is looked up. The copy keeps later assignments to
      // the saved address's fields out of the order.
      ownMallOrder(orders(), call, 'address').address = { ...deliveryAddress(call) }
    },
  }
}
