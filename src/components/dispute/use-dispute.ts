/*
 * Drives the page of one refund or cancellation dispute, whose order id comes from the page's
 * query. The load fetches the order first, then its dispute record, and derives the view from both
 * the record and, for an intervention, its limit. Actions and the deadline handler read that
 * loaded data and do nothing before it exists. Ending a dispute asks the user, sends the request,
 * reloads and then moves on through showChanged, provided this page is still on top.
 */
import { computed, ref } from 'vue'
import { closeCourierRefund, confirmCancellation, getInterventionLimit } from '@/api/dispute'
import { getOrder } from '@/api/order'
import { unseen } from '@/common/request/failure'
import { followOrder } from '@/components/order/follow-order'
import { showChanged } from '@/components/order/use-order-actions'
import { useAction } from '@/composables/use-action'
import { useDelay } from '@/composables/use-delay'
import { useLoad } from '@/composables/use-load'
import { disputeView, isIntervention, type DisputeButton } from '@/models/dispute'
import { serverTime } from '@/platform/clock'
import { address, onShow, open, usePage, trackTopPage } from '@/platform/pages'
import { modal, toast } from '@/platform/ui'
import { useStatistics } from '@/store/modules/statistics'
import type { DisputeKind } from '@/types/dispute'
import type { ServiceOrder } from '@/types/order'

/** How the user can end each kind of dispute. */
const endings = {
  refund: { title: '提示', content: '是否确认关闭退款', send: closeCourierRefund },
  cancelorder: { title: '确认', content: '是否确认取消该订单', send: confirmCancellation },
}

type DisputeRecord = Parameters<typeof disputeView>[1] & { id: number }

/** Loads a dispute, and returns the actions for its page. `findRecord` returns the dispute of an order. */
export function useDispute<Found extends DisputeRecord>(
  kind: DisputeKind,
  findRecord: (order: ServiceOrder) => Promise<Found>,
) {
  const { id: orderId = '' } = usePage<{ id: string }>().query
  const isOnTop = trackTopPage()
  const delay = useDelay()

  const dispute = useLoad(
    async () => {
      const order = await getOrder(orderId)
      const record = await findRecord(order)
      // The limit is requested just for interventions; for other records disputeView gets
      // undefined.
      const sent = isIntervention(kind, record)
        ? await unseen(getInterventionLimit(kind, record.id, orderId))
        : undefined
      return { order, record, view: disputeView(kind, record, sent) }
    },
    { onShow: true },
  )
  followOrder(() => orderId, dispute.reload)

  /** Updates the page at the deadline. While another page is on top, this waits until the user returns. */
  function end() {
    if (!dispute.data || !isOnTop()) return
    const { order, record } = dispute.data
    if (isIntervention(kind, record)) void dispute.reload()
    else showChanged(order)
  }
  // Catches up on a deadline that passed while another page was on top, when end() returned
  // without doing anything.
  onShow(() => dispute.data?.view.until && dispute.data.view.until <= serverTime() && end())

  const openPart = (page: string, more: object = {}) =>
    open(
      address(`/pages/petservices/refund/courierService/${page}`, {
        ...more,
        orderid: orderId,
        [kind === 'refund' ? 'order_refund_id' : 'order_cancel_id']: dispute.data?.record.id,
      }),
    )
  const showHistory = () => openPart('history', { type: kind })

  // Stays true after a success, so isBusy also covers the second before the page changes and the
  // dispute can't be ended twice.
  const isEnded = ref(false)
  const [act, isActing] = useAction(async (action: DisputeButton['action']) => {
    if (!dispute.data) return
    if (action === 'evidence') return void openPart(`${kind === 'refund' ? 'refund' : 'cancelOrder'}/voucher`)
    const { order, record } = dispute.data
    // Splits off the request, so that the modal receives just the title and the content.
    const { send, ...question } = endings[kind]
    if (!(await modal(question))) return
    // Reloads after a failure too, since the dispute may have changed in the meantime. A failure
    // then skips the steps below, so isEnded stays false and the user can try again.
    await send(record.id).finally(() => void dispute.reload())
    isEnded.value = true
    if (kind === 'refund') useStatistics().add('order', { customer: -1 })
    toast('操作成功')
    // Checks again when the delay is over, because the user may have opened another page by then.
    delay(() => isOnTop() && showChanged(order), 1000)
  })

  const isBusy = computed(() => isActing.value || isEnded.value)
  return { dispute, end, act, isBusy, showHistory }
}
