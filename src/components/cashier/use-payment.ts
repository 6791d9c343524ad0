import { bcsub } from '@/common/number'
import { RequestFailure, tell, unseen } from '@/common/request/failure'
import { useAction } from '@/components/use-action'
import { onLeave } from '@/platform/pages'
import { requestPayment } from '@/platform/payment'
import { PhoneFailure } from '@/platform/phone-failure'
import { modal, toast } from '@/platform/ui'
import { useUser } from '@/store/modules/user'
import type { PayMethod } from './use-pay-methods'

interface Payment {
  /** What a payment from the balance takes. */
  price?: () => string
  /** Asks the server for the payment; answers what the payment service needs. */
  ask: (method: PayMethod) => Promise<string>
  /** The server's word on whether the money is there. Without it nobody can tell after a break. */
  isPaid?: () => Promise<boolean>
  /** What the user is to do when nobody can tell. */
  unsure: string
  done: (method: PayMethod) => unknown
  /** Shows the text of a QR code. */
  showCode?: (text: string) => unknown
  /** The user has left without paying. */
  onLeft?: () => void
}

const say = (content: string) => modal({ content, showCancel: false })

/**
 * Pays by the chosen method, once at a time. Whatever breaks on the way, the server is asked whether the money has
 * come, and the user is told.
 */
export function usePayment({ price, ask, isPaid, unsure, done, showCode, onLeft }: Payment) {
  const user = useUser()
  void unseen(user.updateBalance())

  /** Answers whether it was paid in spite of the failure, and otherwise says why not. */
  async function settle(failure: unknown): Promise<boolean> {
    if (failure instanceof PhoneFailure && failure.cancelled) {
      void toast('您已取消支付')
      return false
    }
    const paid = isPaid && (await unseen(isPaid()))
    const isRefused = failure instanceof RequestFailure && failure.data
    if (paid) return true
    if (isRefused) void tell(failure)
    else if (paid === undefined) void say(unsure)
    else if (failure instanceof PhoneFailure) void say(`支付失败,原因为: ${failure.message}`)
    else void say('网络中断，这次没有支付成功，请重新支付')
    return false
  }

  const [pay, isPaying] = useAction(async (method: PayMethod | undefined) => {
    if (!method) return say('请选择支付方式')
    try {
      const answer = await ask(method)
      if (method.method === 'scan') return showCode?.(answer)
      if (method.provider) await requestPayment(method.provider, answer)
      if (method.type === 'balance') user.setUserInfo({ money: bcsub(user.money, price?.()) })
    } catch (failure) {
      if (!(await settle(failure))) return
      void unseen(user.updateBalance())
    }
    await done(method)
  })

  let mayLeave = false
  onLeave(() => {
    if (!isPaying.value || mayLeave) return void onLeft?.()
    const question = { content: '支付还没有结束，确定离开吗？', cancelText: '继续等待', confirmText: '离开' }
    return modal(question).then((confirmed) => (mayLeave = confirmed))
  })

  return [pay, isPaying] as const
}
