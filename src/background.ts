import * as decimal from './common/decimal'
import { unseen } from './common/request/failure'
import { $vururada } from './helpers/vururada'
import { watchAppLife } from './platform/app-life'
import './platform/arrow-keys'
import { takeLaunchArguments } from './platform/launch'
import { open } from './platform/pages'
import { startPermissionTips } from './platform/permissions'
import { localNotification, onPush, setBadge } from './platform/push'
import { isDesktop } from './platform/system'
import { useCartTvm } from './store/modules/cart_tvm'
import { useChat } from './store/modules/chat'
import { useCommon } from './store/modules/common'
import { registerPush, useUser } from './store/modules/user'
import { useUsertask } from './store/modules/usertask'

/** Starts the background tasks. This file is loaded after the first page. */
export function startBackground() {
  Object.assign($vururada, decimal)
  useCartTvm().get()
  setBadge(0)
  void registerPush()
  onPush({
    receive: (push) => localNotification(push),
    click: ({ payload }) => payload?.url && open(payload.url),
  })
  startPermissionTips()
  if (isDesktop) void unseen(import('./platform/desktop'))

  onFront()
  watchAppLife(() => {
    onFront()
    // The user may have verified the real name outside this app.
    const common = useCommon()
    if (useUser().isLogin && !common.isCertified) void common.getInfo()
  }, onBack)
}

/** Runs when the app comes to the foreground, and right after its start. */
function onFront() {
  const { isapp, path } = takeLaunchArguments()
  if (Number(isapp) === 1 && typeof path === 'string') open(path)
  useUsertask().task_online()
  useChat().start()
}

function onBack() {
  useUsertask().task_onlineDown()
  useChat().close()
}
