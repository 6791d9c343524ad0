import { isRefused } from '@/common/request/failure'
import { open } from '@/platform/pages'
import { modal, toast } from '@/platform/ui'

/** Says why something that costs money was refused, and leads to where the user can pay money in. */
export async function offerTopUp(reason: string) {
  if (await modal({ content: reason, confirmText: '去充值' })) open('/pages/user/money/recharge')
  else toast('取消充值')
}

/** For a call that costs money. It answers nothing once a refusal has been told that way. */
export async function paid<T>(answer: Promise<T>): Promise<T | undefined> {
  try {
    return await answer
  } catch (error) {
    if (!isRefused(error)) throw error
    await offerTopUp(error.message)
    return undefined
  }
}
