/*
 * Connects the order lists with a table of actions, one for each GroupOrderAction. act looks up
 * the action by name and runs it on the given row. Some actions just open another page; cancel,
 * confirm and delete send a request first and then bring the lists up to date by renewing or
 * removing the row.
 */
import {
  cancelGroupOrder,
  confirmGroupOrder,
  deleteGroupOrder,
  getGroupOrder,
  getGroupOrders,
  moveGroupOrder,
} from '@/api/groups-order'
import { orderAddressOpener } from '@/components/order/use-order-actions'
import { ofState, useOrderLists } from '@/components/order/use-order-lists'
import { useRowAction } from '@/composables/use-row-action'
import { navigation } from '@/helpers/navigation'
import { groupOrderCard, groupOrderTabs, isAboutOrder, type GroupOrderAction } from '@/models/groups-order'
import { address, open } from '@/platform/pages'
import { loading } from '@/platform/ui'
import { useStatistics } from '@/store/modules/statistics'
import type { GroupOrderRow } from '@/types/groups'

/** The user's orders of shop goods, with the actions for them. The page exposes `opener` to the address book. */
export function useGroupOrders() {
  const { lists, renew, remove } = useOrderLists(
    groupOrderTabs,
    ofState(getGroupOrders),
    (id): Promise<GroupOrderRow> => getGroupOrder(id),
    isAboutOrder,
  )

  // The Record type makes the compiler demand an entry for each action that the model knows.
  const actions: Record<GroupOrderAction, (order: GroupOrderRow) => unknown> = {
    open: ({ id }) => navigation.orderDetails(id),
    address: ({ id }) => open(address('/pages/user/address/address', { source: 2, order_id: id })),
    pay: ({ id }) => open(address('/pages/user/money/pay', { order_id: id, order_type: 'groups' })),
    contact: (order) => navigation.toChat(order.shop_id, groupOrderCard(order)),
    team: ({ goods }) => open(address('/pages/apps/groups/team', { id: goods[0]?.group_no })),
    logistics: ({ id }) => navigation.onLogistics(id),
    comment: ({ id }) => open(address('/pages/apps/groups/order/comment', { order_id: id })),

    async cancel({ id }) {
      // loading() runs at once and returns the function that hides the indicator, so it disappears
      // after a failure as well. A failure also skips the lines below, which leaves the counter
      // and the row unchanged.
      await cancelGroupOrder(id).finally(loading('请稍后'))
      useStatistics().add('order', { groups: -1 })
      await renew(id)
    },
    async confirm({ id }) {
      await confirmGroupOrder(id).finally(loading('请稍后'))
      await renew(id)
    },
    async delete({ id }) {
      await deleteGroupOrder(id).finally(loading('请稍后'))
      // A deleted order can't be fetched again, so its row is removed instead of renewed.
      remove(id)
    },
  }
  const [act, isBusy] = useRowAction((order: GroupOrderRow, action: GroupOrderAction) => actions[action](order), renew)

  return { lists, act, isBusy, opener: orderAddressOpener(renew, moveGroupOrder) }
}
