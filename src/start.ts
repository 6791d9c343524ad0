import { waitForNetwork } from './helpers/offline'
import { watchAppLife } from './platform/app-life'
import { takeLaunchArguments } from './platform/launch'
import { open, readRecord, restart, topPage } from './platform/pages'
import { startPermissionTips } from './platform/permissions'
import { localNotification, onPush, setBadge } from './platform/push'
import { storage, watchStorage } from './platform/storage'
import { useCartTvm } from './store/modules/cart_tvm'
import { useChat } from './store/modules/chat'
import { applyTheme, useCommon } from './store/modules/common'
import { registerPush, useUser } from './store/modules/user'
import { useUsertask } from './store/modules/usertask'

/** Before the first paint comes only what it shows. */
export function onLaunch() {
  applyTheme()
  useUser().restore()
  followOtherWindows()
}

/** All else that runs once when the app starts. Nothing here waits for the network. */
export function afterFirstPaint() {
  void connect()
  useCartTvm().get()
  setBadge(0)
  void registerPush()
  onPush({
    receive: (push) => localNotification(push),
    click: ({ payload }) => payload?.url && open(payload.url),
  })
  startPermissionTips()

  onFront()
  watchAppLife(onFront, onBack)
}

async function connect() {
  const path = topPage.value?.path
  if (!(await useCommon().init())) waitForNetwork(path)
}

/** The app comes to the front, also right after its start. */
function onFront() {
  const { isapp, path } = readRecord<{ isapp: number; path: string }>(takeLaunchArguments()) ?? {}
  if (isapp === 1 && path) open(path)
  useUsertask().task_online()
  useChat().start()
}

function onBack() {
  useUsertask().task_onlineDown()
  useChat().close()
}

/** A login or log-out in another window of the browser starts this one anew, so that two users never mix. */
function followOtherWindows() {
  const follow = () => {
    if ((storage.get<string>('accessToken') ?? '') !== useUser().token) void restart()
  }
  watchStorage('accessToken', follow)
  // A browser that has kept the whole app didn't tell it.
  addEventListener('pageshow', ({ persisted }) => persisted && follow())
}
