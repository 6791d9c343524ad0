import { relaunch } from '@/platform/pages'
import { loading } from '@/platform/ui'
import { useUser } from '@/store/modules/user'
import { userCentre } from './login'

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

/**
 * Finishes the binding of a phone number or WeChat account. If it belonged to another account (`isMerged`), the two
 * accounts were merged, and one of them was closed. `isLogin` 1: that was the user's own account, so the user is logged
 * out.
 */
export async function completeBinding({ isLogin }: { isLogin: number }, mobile: string, isMerged: boolean) {
  const user = useUser()
  const isClosed = isLogin === 1
  const bound = isMerged ? '账号已合并' : '绑定成功'
  const endLoading = loading(isClosed ? '该账号已注销，请重新登录' : bound)
  if (!isClosed) user.bindmobile(mobile)
  await pause(2000)
  if (isClosed) void user.logout()
  endLoading()
  relaunch(userCentre)
}
