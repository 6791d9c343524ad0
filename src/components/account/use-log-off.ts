import { ref } from 'vue'
import { getUserInfo } from '@/api/account'
import { cancelAccount, getCancellation } from '@/api/account-review'
import { open, relaunch } from '@/platform/pages'
import { modal, toast } from '@/platform/ui'
import { useUser } from '@/store/modules/user'
import { ReviewState, type Cancellation } from '@/types/account-review'

const noticePage = '/pages/user/setting/log_off/index'

/**
 * Handles the deletion of an account: the user applies, the staff reviews the application, and then the user confirms.
 */
export function useLogOff() {
  const application = ref<Cancellation>()

  const load = async () => (application.value = await getCancellation())

  async function askForAppeal() {
    const isAppeal = await modal({
      title: '账号封禁通知',
      content: '该账号涉嫌违反社区规定，已被系统封禁，如有疑问，请点击【申请解封】，进行申诉。',
      cancelText: '知道了',
      confirmText: '申请解封',
    })
    if (isAppeal) open('/pages/user/account_appeal')
  }

  async function applyAgain(reason?: string) {
    const isAgain = await modal({ title: '审核拒绝原因', content: reason || '暂无', confirmText: '再次申请' })
    if (isAgain) open(noticePage)
  }

  async function closeAccount() {
    if (!(await modal({ title: '确认', content: '是否注销当前账号' }))) return
    try {
      await cancelAccount()
    } catch {
      return toast('注销失败')
    }
    void useUser().logout()
    // The open pages would require a login.
    relaunch('/pages/index')
    toast('已注销')
  }

  /** Takes the next step, which depends on the state of the account and of the application. */
  async function logOff() {
    if (!useUser().isLogin) return
    const { userinfo } = await getUserInfo()
    if (userinfo.status !== 'normal') return askForAppeal()
    if (!application.value) return open(noticePage)
    const { status, rejectreason } = application.value
    if (status === ReviewState.Waiting) return toast('您已提交申请')
    return status === ReviewState.Rejected ? applyAgain(rejectreason) : closeAccount()
  }

  return { application, load, logOff }
}
