import { ref } from 'vue'
import { bcsub } from '@/common/decimal'
import { RequestFailure, showFailure, unseen } from '@/common/request/failure'
import { useAction } from '@/composables/use-action'
import { onLeave } from '@/platform/pages'
import { requestPayment } from '@/platform/payment'
import { PhoneFailure, UNKNOWN_OUTCOME } from '@/platform/phone-failure'
import { modal, toast } from '@/platform/ui'
import { runInTurn } from '@/platform/windows'
import { useUser } from '@/store/modules/user'
import type { PayMethod } from './use-pay-methods'

interface Payment {
  /**
   * The name of what is paid for. Windows that pay for the same thing take turns, so that `wasPaid` notices each
   * earlier payment.
   */
  task?: string
  /** Returns whether an earlier attempt has paid but lost its response. For orders, the server checks this itself. */
  wasPaid?: () => Promise<boolean>
  /** The amount that a payment takes from the balance. */
  price?: () => string
  /** Requests the payment from the server. Returns what the payment service needs. */
  createPayment: (method: PayMethod) => Promise<unknown>
  /**
   * Asks the server whether the payment has succeeded, for example after a lost response. Returns nothing if that can't
   * be determined.
   */
  isPaid: (method: PayMethod) => Promise<boolean | undefined>
  /** The message for when it is unknown whether the user was charged. */
  unknownOutcomeText: string
  /** Shows that the payment app has failed or was closed without paying. */
  tellFailure?: (reason: string) => void
  onPaid: (method: PayMethod) => unknown
  /** Runs instead of `onPaid` if the user has left the page. */
  onPaidAfterLeaving?: () => void
  /** Shows the text of a QR code. */
  showCode?: (text: string) => unknown
  /** Reloads the page after a refusal, which the user has already been shown. */
  onRefused?: () => unknown
  /** Runs when the user leaves the page before the payment has succeeded. */
  onLeft?: () => void
}

const showMessage = (content: string) => modal({ content, showCancel: false })

/**
 * Pays by the selected method, one payment at a time, and shows the outcome. If that is unclear, for example after a
 * lost response, the server is asked.
 */
export function usePayment(payment: Payment) {
  const { task, wasPaid, price, createPayment, isPaid, unknownOutcomeText, showCode } = payment
  const { onPaid, onPaidAfterLeaving, onRefused, onLeft } = payment
  const { tellFailure = (reason) => void showMessage(`支付失败,原因为: ${reason}`) } = payment
  const user = useUser()
  void unseen(user.updateBalance())

  /** Returns whether the payment has succeeded in spite of the failure. Otherwise shows the reason. */
  async function resolveFailure(failure: unknown, method: PayMethod): Promise<boolean> {
    const isOfPhone = failure instanceof PhoneFailure
    const isOfServer = failure instanceof RequestFailure
    const isSure = isOfPhone ? failure.code !== UNKNOWN_OUTCOME : isOfServer && failure.isRefusal
    if (isSure) {
      if (isOfPhone) tellFailure(failure.message)
      else void showFailure(failure)
      await onRefused?.()
    } else {
      // As long as no payment app was opened, only a payment from the balance can have succeeded.
      const isOpen = isOfPhone || method.type === 'balance'
      const paid = isOpen && (await unseen(isPaid(method)))
      if (paid) return true
      // A payment that is still under way may succeed later.
      const isFinal = !isOpen || (isOfServer && !failure.isTimeout)
      void showMessage(paid === false && isFinal ? '网络中断，这次没有支付成功，请重新支付' : unknownOutcomeText)
    }
    return false
  }

  const isDone = ref(false)
  let hasLeft = false

  async function finish(method: PayMethod) {
    isDone.value = true
    void unseen(user.updateBalance())
    // A user who has left the page isn't taken to another one.
    if (!hasLeft) return await onPaid(method)
    toast('支付成功')
    onPaidAfterLeaving?.()
  }

  async function payBy(method: PayMethod) {
    try {
      if (await wasPaid?.()) return await finish(method)
      // The user may have left while another window was paying.
      if (hasLeft) return
      const response = await createPayment(method)
      // A user who has left the page isn't asked to pay any more.
      if (hasLeft && method.type !== 'balance') return
      if (method.method === 'scan') return showCode?.(String(response ?? ''))
      if (method.provider) await requestPayment(method.provider, response)
      if (method.type === 'balance') user.setUserInfo({ money: bcsub(user.money, price?.()) })
    } catch (failure) {
      if (!(await resolveFailure(failure, method))) return void unseen(user.updateBalance())
    }
    await finish(method)
  }

  const [pay, isPaying] = useAction(async (method: PayMethod | undefined) => {
    if (isDone.value) return
    if (!method) return void showMessage('请选择支付方式')
    await (task ? runInTurn(task, () => payBy(method)) : payBy(method))
  })

  onLeave(() => {
    hasLeft = true
    onLeft?.()
  })

  return [pay, isPaying, isDone] as const
}
