import { computed, reactive, ref, watch } from 'vue'
import { getOrder } from '@/api/order'
import { applyForRefund, previewRefund } from '@/api/refund'
import { getAllVisits } from '@/api/visit'
import { events } from '@/common/events'
import { isRefused, unseen } from '@/common/request/failure'
import { agreeOn } from '@/composables/agree-on'
import { followOrder } from '@/components/order/follow-order'
import { useAction } from '@/composables/use-action'
import { useFormErrors } from '@/composables/use-form-errors'
import { useQuote } from '@/composables/use-quote'
import { useUnsaved } from '@/composables/use-unsaved'
import { disputePages } from '@/models/dispute-pages'
import { choosesVisits, isSitters, refundQuestions } from '@/models/refund-application'
import { lacksAmount, reasonsFor, refundKind } from '@/models/refund'
import { address, back, redirect, relaunch, trackTopPage } from '@/platform/pages'
import { toast } from '@/platform/ui'
import { useStatistics } from '@/store/modules/statistics'
import { RefundKind, type RefundApplication, type RefundApplyInput, type RefundOpener } from '@/types/refund'
import { VisitStatus, type ServiceScheduleEntry } from '@/types/visit'
import { useKeptShare } from './use-kept-share'

const givenBack: VisitStatus[] = [VisitStatus.RefundAsked, VisitStatus.Refunded]

/**
 * Manages the form for a refund request. The server calculates the amount again after each selection that changes it.
 */
export function useRefundApplication(given: RefundApplyInput) {
  const { order_id, order_type, isoneservicechedule } = given
  /** The given data, with the current state of the order. */
  const input = reactive({ ...given })
  const kind = computed(() => refundKind(order_type, input.state))
  const form = reactive({
    reason: -1,
    money: '',
    refund_content: '',
    images: [] as string[],
    isyearcard: false,
    isVisible: true,
  })
  const visits = ref<ServiceScheduleEntry[]>([])
  const { errors, refuse } = useFormErrors(() => form)
  const markSent = useUnsaved(
    () => [form, visits.value] as const,
    ([typed, chosen]) => {
      Object.assign(form, typed)
      visits.value = chosen
    },
  )
  const share = useKeptShare()

  const request = (): RefundApplication => ({
    order_id,
    order_type,
    expressType: 0,
    type: kind.value ?? -1,
    reason: form.reason,
    goods: input.goods.id,
    money: form.money || -1,
    images: form.images,
    refund_content: form.refund_content,
    isyearcard: form.isyearcard ? 1 : 0,
    oldtype: 2,
    servicecheduleid: visits.value.map(({ id }) => id).join(','),
    isoneservicechedule,
    oldreturn: 1,
  })
  /** The id of a refund that was requested in another window in the meantime. */
  const askedRefundId = ref<number>()
  const preview = useQuote(
    () => ({ visits: visits.value.map(({ id }) => id), isyearcard: form.isyearcard }),
    async () => {
      askedRefundId.value = undefined
      try {
        const [order, terms] = await Promise.all([unseen(getOrder(order_id)), previewRefund(request())])
        if (order) input.state = order.state
        return terms
      } catch (error) {
        if (isRefused(error)) askedRefundId.value = await findAsked()
        throw error
      }
    },
  )
  /** Resets the amount, which the user has typed for another selection. */
  watch([visits, () => form.isyearcard], () => (form.money = ''))
  /** A user who requests the full amount still does so after it has changed. */
  watch(
    () => preview.result?.pricetotal,
    (most = '', before) => {
      if (form.money && Number(form.money) === Number(before)) form.money = most
    },
  )

  const opener: RefundOpener = {
    getservicecheduleid: ({ datalist }) => (visits.value = datalist.filter(({ ischecked }) => ischecked)),
  }

  /** Returns whether the form is complete. Otherwise, shows the first error. */
  function isReady(mostMoney: string): boolean {
    if (kind.value === undefined) return refuse('reason', '请选择退款类型')
    if (!reasonsFor(kind.value).some(({ id }) => id === form.reason)) return refuse('reason', '请选择退款原因')
    if (!form.refund_content.trim()) return refuse('refund_content', '请填写退款理由')
    if (lacksAmount(form.money, mostMoney)) return refuse('money', '请输入退款金额')
    return Number(form.money) <= Number(mostMoney) || refuse('money', `最多￥${mostMoney}`)
  }

  /** Returns the id of the refund of the selected visits, if there already is one. */
  async function findAsked(): Promise<number | undefined> {
    const [order, currentVisits = []] = (await unseen(Promise.all([getOrder(order_id), getAllVisits(order_id)]))) ?? []
    // Another window may have requested a refund of other days.
    const isAsked = ({ id }: ServiceScheduleEntry) =>
      currentVisits.some((visit) => visit.id === id && givenBack.includes(visit.status))
    return order && order.refundid !== input.goods.refund_id && visits.value.every(isAsked) ? order.refundid : undefined
  }

  /** Returns the refund's id, and looks it up if the response lacks it or got lost. */
  async function send(): Promise<number> {
    try {
      const { refund_id } = await applyForRefund({ ...request(), isvisible: form.isVisible ? 1 : 0 })
      return refund_id || (await findAsked()) || 0
    } catch (error) {
      // No day was chosen, so an existing refund is for days that were chosen in another window.
      if (isRefused(error) && choosesVisits(input) && !visits.value.length) throw error
      const id = await findAsked()
      if (!id) throw error
      return id
    }
  }

  const isSent = ref(false)
  /** Reloads the amount, because a sitter who has arrived in the meantime keeps a part of it. */
  followOrder(
    () => order_id,
    () => isSent.value || preview.retry(),
  )
  /** `arePicturesStored` waits for the uploads, and returns false when one of them has failed. */
  const [submit, isSending] = useAction(async (arePicturesStored: () => Promise<boolean>) => {
    const isAgreed = await agreeOn(async () => {
      // The app may have missed that the sitter has arrived.
      preview.retry()
      const terms = await preview.settled()
      if (!terms || !isReady(terms.pricetotal) || !(await arePicturesStored())) return undefined
      return refundQuestions(input, terms, form.money, share.value)
    })
    if (!isAgreed) return

    const isOnTop = trackTopPage()
    const id = await send()
    isSent.value = true
    markSent()
    useStatistics().add('order', { customer: 1 })
    events.emit('ordermoved', { modules_id: order_id })
    toast('退款申请已提交')
    if (isOnTop()) openNextPage(id)
  })

  function openNextPage(id: number) {
    if (isoneservicechedule !== 1 || !id) return back()
    if (isSitters(input) && kind.value === RefundKind.NotAccepted) return relaunch('/pages/index')
    return show(id)
  }

  const show = (id: number) =>
    redirect(
      isSitters(input)
        ? address(disputePages.refund, { id: order_id })
        : address('/pages/petservices/refund/details', { id }),
    )

  /** Opens the refund that was requested in another window. */
  function showAsked() {
    isSent.value = true
    markSent()
    show(askedRefundId.value!)
  }

  return {
    input,
    kind,
    form,
    visits,
    errors,
    share,
    preview,
    askedRefundId,
    showAsked,
    opener,
    request,
    submit,
    isSending,
    isSent,
  }
}

export type RefundApplying = ReturnType<typeof useRefundApplication>
