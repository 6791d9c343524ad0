import { registerOrderCashback } from '@/api/cashback'
import { cancelOrder, confirmOrder, deleteOrder, editOrderAddress, getOrder } from '@/api/order'
import { events } from '@/common/events'
import { unseen } from '@/common/request/failure'
import { useRowAction } from '@/composables/use-row-action'
import type { OrderAction } from '@/models/order-buttons'
import { orderPage, type OrderPlace } from '@/models/order-status'
import { address, finishFlow, open, redirect, relaunch, trackTopPage } from '@/platform/pages'
import { loading, modal, toast, type ModalOptions } from '@/platform/ui'
import { useStatistics } from '@/store/modules/statistics'
import type { OrderAddressOpener } from '@/types/address'
import { ComplaintTarget } from '@/types/complaint'
import { CommentState, OrderState, OrderType, type ListedOrder, type OrderLine, type ServiceOrder } from '@/types/order'

/** Opens the page of an order. For a sitter's own service, the page depends on the order's current state. */
export async function openOrder(order: OrderPlace & { id: number }, line?: OrderLine) {
  const currentOrder = order.ordertype === OrderType.Sitter ? await getOrder(order.id).finally(loading()) : order
  const { path, ...query } = orderPage(currentOrder, line?.yearcard)
  open(address(path, { id: order.id, ...query }))
}

/** An order to review. Not all callers know its type. */
type CommentedOrder = Pick<ServiceOrder, 'id'> & Partial<Pick<ServiceOrder, 'ordertype' | 'iscomment'>>

/** Opens the review of an order, to write, change or read it. */
export function openComment({ id, ordertype, iscomment }: CommentedOrder, isReadOnly = false) {
  const page = ordertype === OrderType.Transport ? 'transport_comment' : 'comment'
  const type = isReadOnly ? 'look' : iscomment === CommentState.Changeable ? 'edit' : 'first'
  open(address(`/pages/petservices/servicesorder/${page}`, { type, order_id: id }))
}

export const payOrder = ({ id, ordertype, goods }: ListedOrder) =>
  open(
    address('/pages/petservices/money/pay', {
      order_id: id,
      order_type: 'goods',
      ordertype,
      isyearcard: goods[0]?.yearcard,
    }),
  )

export const changeAddress = ({ id, address_id }: Pick<ListedOrder, 'id' | 'address_id'>) =>
  open(address('/pages/user/address/tvm-editaddress', { address_id, order_id: id }))

/** Opens the current details of an order. Replaces the form that has changed it, and the page with its old details. */
export function showChanged({ id, ordertype }: Pick<ServiceOrder, 'id' | 'ordertype'>) {
  const path = `pages/petservices/servicesorder/${ordertype === OrderType.Transport ? 'transport_' : ''}details`
  finishFlow(path)
  redirect(address(`/${path}`, { id }))
}

/** Returns the callback of the address editor. The page that opens the editor exposes it. */
export const orderAddressOpener = (changed: (id: number) => unknown, edit = editOrderAddress): OrderAddressOpener => ({
  async refreshList(addressId, orderId) {
    await edit(orderId, addressId).finally(loading('正在提交新地址'))
    toast('地址修改成功')
    changed(Number(orderId))
  },
})

/** Asks the user whether the service is done, confirms that to the server, and opens the review form. */
export async function finishOrder(order: CommentedOrder, question: ModalOptions = { content: '确认服务已完成' }) {
  if (!(await modal({ title: '提示', ...question }))) return
  const isStillHere = trackTopPage()
  try {
    await confirmOrder(order.id).finally(loading('请稍后'))
  } catch (error) {
    // Another window may have confirmed the order, or an earlier attempt whose response was lost.
    const currentOrder = await unseen(getOrder(order.id))
    if (currentOrder?.state !== OrderState.Completed) {
      events.emit('ordermoved', { modules_id: order.id })
      throw error
    }
  }
  useStatistics().add('order', { receiving: -1, evaluate: 1 })
  events.emit('ordermoved', { modules_id: order.id })
  if (isStillHere()) openComment({ ...order, iscomment: 0 })
}

interface EndingCalls {
  cancel: (id: number) => Promise<unknown>
  remove: (id: number) => Promise<unknown>
}

/** Returns the actions that cancel and delete an order of any kind in a list. `calls` has the server calls for them. */
export const endingActions = (calls: EndingCalls, renew: (id: number) => unknown, remove: (id: number) => unknown) => ({
  async cancel({ id }: { id: number }) {
    await calls.cancel(id).finally(loading('请稍后'))
    useStatistics().add('order', { pay: -1, whole: -1 })
    await renew(id)
  },
  async delete({ id }: { id: number }) {
    const isSure = await modal({ title: '提示', content: '删除后，无法恢复，您确定要删除吗？' })
    if (!isSure) return toast('已取消')
    await calls.remove(id).finally(loading('请稍后'))
    remove(id)
  },
})

export type CardAction = OrderAction | 'open' | 'delete' | 'feedback' | 'complain'

/**
 * Returns the function that runs an action of an order in a list. `renew` reloads the order afterwards, and `remove`
 * takes a deleted one out of the list.
 */
export function useOrderActions(renew: (id: number) => unknown, remove: (id: number) => unknown) {
  const actions: Record<CardAction, (order: ListedOrder, line?: OrderLine) => unknown> = {
    open: openOrder,
    pay: payOrder,
    address: changeAddress,
    confirm: (order) => finishOrder(order),
    contact: ({ id }) => open(address('/pages/petservices/servicesorder/logistics', { id })),
    comment: (order) => openComment(order),
    look: (order) => openComment(order, true),
    report: ({ id, ordertype }) =>
      open(
        address(
          `/pages/petservices/servicereport/${ordertype === OrderType.Transport ? 'transport_' : ''}servicereport`,
          { id },
        ),
      ),
    quotations: ({ id, state, pay: { price } }) =>
      open(address('/pages/petservices/servicesorder/transport_quotation', { id, state, price })),
    feedback: () => open('/pages/user/feedback/feedback'),
    complain: ({ id }) => open(address('/pages/user/complaint/complaint', { type: ComplaintTarget.Order, id })),

    async cashback({ id, cashback }) {
      const page = address('/pages/user/coupon/cashback', { orderid: id })
      if (cashback) return open(page)
      await registerOrderCashback(String(id))
      relaunch(page)
    },
    ...endingActions({ cancel: cancelOrder, remove: deleteOrder }, renew, remove),
  }

  return useRowAction((order: ListedOrder, action: CardAction, line?: OrderLine) => actions[action](order, line), renew)
}
