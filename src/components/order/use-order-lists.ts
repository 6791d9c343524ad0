import { useEvent } from '@/common/events'
import { isRefused } from '@/common/request/failure'
import { useTabLists } from '@/composables/use-tab-lists'
import { findOrders } from '@/helpers/cashier'
import { usePage } from '@/platform/pages'
import type { PagedResult } from '@/types/common'
import { OrderState } from '@/types/order'

/** Loads a page of orders, and removes those that don't have the state of the tab. State 0 stands for all states. */
export const ofState =
  <Order extends { state: number }>(load: (state: number, page: number) => Promise<PagedResult<Order>>) =>
  async ({ state }: { state: number }, page: number) => {
    const orders = await load(state, page)
    return { ...orders, data: orders.data.filter((order) => !state || order.state === state) }
  }

/**
 * Manages the tabs of a page with orders of any kind, sorted by state. The query can name the first tab. Orders are
 * reloaded when they change.
 */
export function useOrderLists<
  Tab extends { title: string; state: string | number },
  Order extends { id: number; state: number; createtime_text: string },
>(
  tabs: readonly Tab[],
  load: (tab: Tab, page: number) => Promise<PagedResult<Order>>,
  /** Loads the current state of an order. */
  reloadOrder: (id: number) => Promise<Order>,
  /** Returns whether an event with this number is about the order. */
  matchesEvent = ({ id }: Order, number: number | string) => id === Number(number),
) {
  const { query } = usePage<{ state: string }>()
  async function loadPage(tab: Tab, page: number) {
    const orders = await load(tab, page)
    findOrders(orders.data)
    return orders
  }
  const lists = useTabLists(tabs, loadPage, ({ state }) => String(state) === query.state)

  /** Returns whether an order stays in a tab. Paid and cancelled orders leave the tab of the unpaid ones. */
  const stays = (tab: Tab, { state }: Order) => Number(tab.state) !== OrderState.Unpaid || state === OrderState.Unpaid

  function replaceRow(id: number, order?: Order) {
    for (const tab of lists.tabs) {
      // A service that was added to an order has no row of its own once it is paid.
      const shown = order?.id === id && stays(tab, order) ? [order] : []
      tab.list.rows = tab.list.rows.flatMap((row) => (row.id === id ? shown : [row]))
    }
  }

  /** Reloads an order in all lists. */
  async function renew(id: number) {
    const [answer] = await Promise.allSettled([reloadOrder(id)])
    if (answer.status === 'fulfilled') replaceRow(id, answer.value)
    // The order was deleted in another window, or here in a request whose response was lost.
    else if (isRefused(answer.reason)) replaceRow(id)
  }

  useEvent('ordermoved', ({ modules_id }) => {
    const rows = lists.tabs.flatMap(({ list }) => list.rows)
    // The refund of one order may have the number of another.
    const moved = rows.filter((order) => matchesEvent(order, modules_id)).map(({ id }) => id)
    for (const id of new Set(moved)) void renew(id)
  })

  return { lists, renew, remove: (id: number) => replaceRow(id) }
}
