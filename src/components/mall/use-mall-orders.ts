/*
 * Connects the order lists of one mall with the buttons of their rows. The loaders passed to
 * `useOrderLists` are bound to the mall, and it gives back the lists with `renew` and `remove`. A
 * button calls `act`, which picks the entry of `actions` for it. Cancelling and confirming end
 * with `renew`, deleting ends with `remove`, and the address editor reports back through `opener`.
 */
import {
  cancelMallOrder,
  changeMallAddress,
  confirmGift,
  deleteMallOrder,
  getMallOrder,
  getMallOrders,
} from '@/api/mall'
import { changeAddress, endingActions, orderAddressOpener } from '@/components/order/use-order-actions'
import { ofState, useOrderLists } from '@/components/order/use-order-lists'
import { useRowAction } from '@/composables/use-row-action'
import type { MallAction } from '@/models/mall'
import { isRefundedAtOnce } from '@/models/points-refund'
import { address, open } from '@/platform/pages'
import { loading, modal } from '@/platform/ui'
import { useCommon } from '@/store/modules/common'
import { useStatistics } from '@/store/modules/statistics'
import { PointsOrderState, type Mall, type MallOrder } from '@/types/mall'
import { mallPage } from './mall-page'

const { Preparing, Sent, Received, Completed, Refunding, Cancelled } = PointsOrderState

/**
 * A refunding order has no tab of its own.
 */
const tabs = [
  { title: '全部', state: 0 },
  { title: '待出库', state: Preparing },
  { title: '已寄出', state: Sent },
  { title: '已收货', state: Received },
  { title: '已完成', state: Completed },
  { title: '已取消', state: Cancelled },
]

/** Returns whether the user has to return the goods. The page of the refund then shows the progress. */
function isBeingReturned({ state, oldstate, price }: MallOrder): boolean {
  // Without a loaded configuration, the limit is 0.
  const limit = useCommon().tvmappConfig.vuruRadaConfig?.config.integral_order_lessmoney_autorefund ?? 0
  return state === Refunding && !isRefundedAtOnce(oldstate, price, limit)
}

/** The user's orders in a mall, with the actions of their buttons. The page exposes `opener` to the address editor. */
export function useMallOrders(mall: Mall) {
  const { lists, renew, remove } = useOrderLists(
    tabs,
    ofState((state, page) => getMallOrders(mall, state, page)),
    (id) => getMallOrder(mall, id),
    // Events about a refund contain the refund's number.
    ({ id, refund }, number) => [id, refund?.id].includes(Number(number)),
  )

  // `endingActions` passes only an order's id, so the mall is bound here.
  const calls = { cancel: (id: number) => cancelMallOrder(mall, id), remove: (id: number) => deleteMallOrder(mall, id) }
  const actions: Record<MallAction, (order: MallOrder) => unknown> = {
    ...endingActions(calls, renew, remove),
    // The refund page is used only for the `integral` mall; orders of other malls open their
    // details even while a refund is running.
    open: (order) =>
      open(
        mall === 'integral' && isBeingReturned(order)
          ? address('/pages/petservices/refund/integral/refund_detail', { id: order.id })
          : mallPage(mall, 'order_details', { id: order.id }),
      ),
    address: changeAddress,
    pay: ({ id }) => open(address('/pages/petservices/money/pay', { order_id: id, isIntegral: 1 })),
    async confirm({ id }) {
      if (!(await modal({ title: '提示', content: '确认服务已完成' }))) return
      await confirmGift(id).finally(loading('请稍后'))
      // Runs only if `confirmGift` succeeded, since a rejection leaves the function before the
      // counts change. The order moves from one count to the other.
      useStatistics().add('order', { receiving: -1, evaluate: 1 })
      await renew(id)
    },
  }
  const [act, isBusy] = useRowAction((order: MallOrder, action: MallAction) => actions[action](order), renew)

  // The editor hands over the address id first, but `orderAddressOpener` calls this function with
  // the order id first.
  const opener = orderAddressOpener(renew, (id, address_id) => changeMallAddress(mall, id, address_id))
  return { mall, lists, act, isBusy, opener }
}

export type MallOrders = ReturnType<typeof useMallOrders>
