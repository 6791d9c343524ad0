import { isRefused } from '@/common/request/failure'
import { open } from '@/platform/pages'
import { modal, toast } from '@/platform/ui'

/** Leads to where the user can pay money in. */
export async function offerTopUp(content: string) {
  if (await modal({ content, confirmText: '去充值' })) open('/pages/user/money/recharge')
  else toast('取消充值')
}

/** Shows why the server has refused a reminder or a call, which usually is a lack of money. */
export async function tellUnpaid(reason: string, advice: string) {
  toast(reason)
  await offerTopUp(`当前账户余额不足，请充值！\n${advice}`)
}

/** For a request that costs money. Returns nothing once its refusal has been told. */
export async function paid<T>(request: Promise<T>, advice: string): Promise<T | undefined> {
  try {
    return await request
  } catch (error) {
    if (!isRefused(error)) throw error
    await tellUnpaid(error.message, advice)
    return undefined
  }
}
