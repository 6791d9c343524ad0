import { unseen } from '@/common/request/failure'
import type * as decimal from '@/common/decimal'
import * as images from '@/common/images'
import * as number from '@/common/number'
import * as slots from '@/common/slots'
import * as time from '@/common/time'
import { markMessageRead, sendChatMessage } from '@/api/chat-list'
import { config } from '@/config'
import { makeCall } from '@/platform/calls'
import { writeClipboard } from '@/platform/clipboard'
import { back, open, prePage, redirect, relaunch, setBarColours, topPage } from '@/platform/pages'
import { notificationPermission } from '@/platform/permissions'
import { PhoneFailure } from '@/platform/phone-failure'
import { isDesktop, systemInfo } from '@/platform/system'
import { modal, toast } from '@/platform/ui'
import { useCommon } from '@/store/modules/common'
import { useUser } from '@/store/modules/user'
import { hasSession, openLogin } from '@/common/session'
import type { ChatMessage } from '@/types/chat'
import type { toCourier } from './sitter-app'
import { messageDy, orderstateDy } from './subscriptions'

/** Loads the chat store, which the first page does without. */
const loadChat = async () => (await import('@/store/modules/chat')).useChat()

/**
 * Every template can use these without an import. A script imports `open`, `toast`, `oss` … from where they
 * are made, and takes from here what is made here, such as `auth`.
 */
export const $vururada = {
  ...time,
  ...number,
  // `background.ts` adds these functions after the first page.
  ...({} as typeof decimal),
  ...slots,
  ...images,
  orderstateDy,
  messageDy,

  msg: toast,

  to: open,
  /** Few users ever go to the sitters' app, so the function loads when one does. */
  toCourier: async (...page: Parameters<typeof toCourier>) => (await import('./sitter-app')).toCourier(...page),
  /** Opens the page for a logged-in user, and the login for everyone else. */
  auth: (...page: Parameters<typeof open>) => (hasSession() ? open(...page) : openLogin()),
  redirectto: redirect,
  on: relaunch,
  back,
  prePage,
  title(text = '', colours: Parameters<typeof setBarColours>[1] = {}) {
    const page = topPage.value
    if (!page) return
    if (text) page.window.navigationBarTitleText = text
    setBarColours(page, colours)
  },

  /** Screen metrics for pages that draw their own header. */
  brixsys() {
    const system = systemInfo()
    return {
      ...system,
      top: system.statusBarHeight,
      height: system.statusBarHeight + (system.screenWidth * 90) / 750,
      scrollheight: system.windowHeight - system.safeAreaInsets.bottom,
    }
  },
  sysinfo: systemInfo,
  ish5: () => isDesktop,
  is_ios: () => systemInfo().platform === 'ios',
  rpxTopx: (value: number) => (systemInfo().screenWidth * Math.trunc(value)) / 750,
  pxTorpx: (value: number) => (750 * Math.trunc(value)) / systemInfo().screenWidth,
  /** Code of the operating platform; the app has none, the mini-program builds do. */
  operationPlatform: (): number | undefined => undefined,
  isNotification: () => notificationPermission() === 'authorized',
  config: <Key extends keyof typeof config>(key: Key) => config[key],

  async copy(value: string | number | Promise<string>, showText = true) {
    if (value === '') return toast('没有可以复制的内容')
    try {
      await writeClipboard(value instanceof Promise ? value : String(value))
      toast(showText ? `复制成功 ${await value}` : '复制成功')
    } catch (failure) {
      if (!(failure instanceof PhoneFailure)) throw failure
      toast(failure.message)
    }
  },
  phone: (number: string) => void unseen(makeCall(number)),
  readmsg: (id: number | string) => void unseen(markMessageRead(id)),
  /** Sends a message to the sitter, or to customer service, and keeps it with the chat. */
  async send(message: ChatMessage) {
    await sendChatMessage(message)
    ;(await loadChat()).setChat(message)
  },
  async tvmsend(message: ChatMessage) {
    await sendChatMessage(message)
    ;(await loadChat()).tvmsetChat(message)
  },

  /** The gate before publishing, serving and withdrawing: only for users with a checked real name. */
  isauthentication(type = ''): boolean {
    if (useCommon().isCertified) return true
    void askForRealName(type)
    return false
  },
}

async function askForRealName(type: string) {
  const confirmed = await modal({
    title: '温馨提示',
    content:
      '根据法律法规要求，为确保平台服务安全，用户发布服务、提供服务、提现前必须先进行实名认证。\n为了不影响您的用户体验，请尽快完成实名认证。',
    cancelText: '取消',
    confirmText: '实名认证',
    confirmColor: '#fec901',
  })
  if (!confirmed) return
  await $vururada.toCourier(`/pages/user/authentication/realname/index?type=${type}&platform=0`)
  // The user may be back with a checked name.
  void useCommon().getInfo()
  void unseen(useUser().updateuserinfo())
}
