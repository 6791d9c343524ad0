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
  /** Names what is paid. Windows that pay the same take turns, so that `wasPaid` knows of each earlier payment. */
  task?: string
  /** Whether an earlier attempt has paid without an answer. Orders need no such check: the server makes it. */
  wasPaid?: () => Promise<boolean>
  /** How much a payment takes from the balance. */
  price?: () => string
  /** Asks the server for the payment; answers what the payment service needs. */
  ask: (method: PayMethod) => Promise<unknown>
  /** The server's word on whether the money is there, for when nobody has answered; nothing when it can't be told. */
  isPaid: (method: PayMethod) => Promise<boolean | undefined>
  /** Tells what to do while it isn't known whether the money was taken. */
  unsure: string
  /** Tells that the payment app has failed or was closed without paying. */
  tellFailure?: (reason: string) => void
  done: (method: PayMethod) => unknown
  /** Shows the text of a QR code. */
  showCode?: (text: string) => unknown
  /** For a page that has to load anew after a refusal. The user has been told of it. */
  onRefused?: () => unknown
  /** The user has left before the money was there. */
  onLeft?: () => void
}

const say = (content: string) => modal({ content, showCancel: false })

/**
 * Pays by the chosen method, once at a time, and tells the user how it ended. When something breaks on the way, the
 * server is asked.
 */
export function usePayment(payment: Payment) {
  const { task, wasPaid, price, ask, isPaid, unsure, done, showCode, onRefused, onLeft } = payment
  const { tellFailure = (reason) => void say(`支付失败,原因为: ${reason}`) } = payment
  const user = useUser()
  void unseen(user.updateBalance())

  /** Answers whether it was paid in spite of the failure, and otherwise says why not. */
  async function settle(failure: unknown, method: PayMethod): Promise<boolean> {
    const isOfPhone = failure instanceof PhoneFailure
    const isOfServer = failure instanceof RequestFailure
    const isSure = isOfPhone ? failure.code !== UNKNOWN_OUTCOME : isOfServer && failure.isRefusal
    if (isSure) {
      if (isOfPhone) tellFailure(failure.message)
      else void showFailure(failure)
      await onRefused?.()
    } else {
      // Where no other app was opened yet, only the balance can have paid.
      const isOpen = isOfPhone || method.type === 'balance'
      const paid = isOpen && (await unseen(isPaid(method)))
      if (paid) return true
      // A payment that is still under way may succeed later.
      const isFinal = !isOpen || (isOfServer && !failure.isLate)
      void say(paid === false && isFinal ? '网络中断，这次没有支付成功，请重新支付' : unsure)
    }
    return false
  }

  const isDone = ref(false)
  let hasLeft = false

  async function finish(method: PayMethod) {
    isDone.value = true
    void unseen(user.updateBalance())
    // Whoever has gone elsewhere stays there.
    if (hasLeft) toast('支付成功')
    else await done(method)
  }

  async function take(method: PayMethod) {
    try {
      if (await wasPaid?.()) return await finish(method)
      // The user may have left while another window was paying.
      if (hasLeft) return
      const answer = await ask(method)
      // Whoever has left doesn't want to be asked for money any more.
      if (hasLeft && method.type !== 'balance') return
      if (method.method === 'scan') return showCode?.(String(answer ?? ''))
      if (method.provider) await requestPayment(method.provider, answer)
      if (method.type === 'balance') user.setUserInfo({ money: bcsub(user.money, price?.()) })
    } catch (failure) {
      if (!(await settle(failure, method))) return void unseen(user.updateBalance())
    }
    await finish(method)
  }

  const [pay, isPaying] = useAction(async (method: PayMethod | undefined) => {
    if (isDone.value) return
    if (!method) return void say('请选择支付方式')
    await (task ? runInTurn(task, () => take(method)) : take(method))
  })

  onLeave(() => {
    hasLeft = true
    onLeft?.()
  })

  return [pay, isPaying, isDone] as const
}
