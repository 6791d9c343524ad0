import { isRefused } from '@/common/request/failure'
import { open } from '@/platform/pages'
import { modal, toast } from '@/platform/ui'

/** Offers to open the page where the user can top up the balance. */
export async function offerTopUp(content: string) {
  if (await modal({ content, confirmText: '去充值' })) open('/pages/user/money/recharge')
  else toast('取消充值')
}

/** Shows why the server refused a reminder or a call, usually for a low balance, and offers to top up. */
export async function showRefusal(reason: string, advice: string) {
  toast(reason)
  await offerTopUp(`当前账户余额不足，请充值！\n${advice}`)
}

/** Awaits a request that costs money. If the server refuses it, shows the reason and returns `undefined`. */
export async function withTopUp<T>(request: Promise<T>, advice: string): Promise<T | undefined> {
  try {
    return await request
  } catch (error) {
    if (!isRefused(error)) throw error
    await showRefusal(error.message, advice)
    return undefined
  }
}
