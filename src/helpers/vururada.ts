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
import { hasToken, openLogin } from '@/common/session'
import type { ChatMessage } from '@/types/chat'
import type { toCourier } from './sitter-app'
import { messageDy, orderstateDy } from './subscriptions'

/** Loads the chat store on demand, because the first page doesn't need it. */
const loadChat = async () => (await import('@/store/modules/chat')).useChat()

/**
 * Helpers that every template can use without an import. Scripts import functions such as `open`, `toast` and `oss`
 * from their own modules, and use this object only for functions that are defined here, such as `auth`.
 */
export const $vururada = {
  ...time,
  ...number,
  // `background.ts` adds these functions after the first page has loaded.
  ...({} as typeof decimal),
  ...slots,
  ...images,
  orderstateDy,
  messageDy,

  msg: toast,

  to: open,
  /** Loaded on demand, because few users open the sitters' app. */
  toCourier: async (...page: Parameters<typeof toCourier>) => (await import('./sitter-app')).toCourier(...page),
  /** Opens the page if the user is logged in, or else the login page. */
  auth: (...page: Parameters<typeof open>) => (hasToken() ? open(...page) : openLogin()),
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

  /** Returns screen metrics for pages with their own header. */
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
  /** The code of the mini-program platform. The app has none. */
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
  /** Sends a message to the sitter or to customer service, and adds it to the chat. */
  async send(message: ChatMessage) {
    await sendChatMessage(message)
    ;(await loadChat()).setChat(message)
  },
  async tvmsend(message: ChatMessage) {
    await sendChatMessage(message)
    ;(await loadChat()).tvmsetChat(message)
  },

  /**
   * Returns whether the user may publish, provide services and withdraw money. That requires a verified real name;
   * without one, a dialog offers the verification.
   */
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
  // The user may have verified the real name there.
  void useCommon().getInfo()
  void unseen(useUser().updateuserinfo())
}
