import { storage } from './storage'

/** Information about the phone and its screen. */
interface SystemInfo {
  platform: 'android' | 'ios' | 'other'
  brand: string
  /** "PC" on a desktop, where the app is a phone-wide frame. */
  model: string
  osName: string
  deviceType: string
  /** A permanent id of this installation. */
  deviceId: string
  screenWidth: number
  screenHeight: number
  windowWidth: number
  windowHeight: number
  windowBottom: number
  statusBarHeight: number
  safeArea: { top: number; bottom: number; left: number; right: number; width: number; height: number }
  safeAreaInsets: { top: number; bottom: number; left: number; right: number }
}

const agent = navigator.userAgent
const isMobile = /Mobi|Android|iPhone|iPad/i.test(agent)

/** Whether the app is shown in a phone-sized frame on a desktop. Constant while the app runs. */
export const isDesktop = !isMobile && innerWidth > 500

/** The maximum width of the frame in px, as for `--rpx` in base.css. */
const frameWidth = isDesktop ? 375 : 430

export function deviceId(): string {
  const storedId = storage.get<string>('deviceId')
  if (storedId) return storedId
  const id = crypto.getRandomValues(new Uint32Array(4)).join('')
  storage.set('deviceId', id)
  return id
}

const inset = (side: string) => {
  const probe = document.createElement('div')
  probe.style.cssText = `position:fixed;visibility:hidden;height:env(safe-area-inset-${side},0px)`
  document.body.append(probe)
  const { height } = probe.getBoundingClientRect()
  probe.remove()
  return height
}

export function systemInfo(): SystemInfo {
  const platform = /iPhone|iPad/i.test(agent) ? 'ios' : /Android/i.test(agent) ? 'android' : 'other'
  // Chrome reports the model "K" on every phone.
  const [, androidModel = ''] = /Android [^;]+; (?!K\))([^;)]+)/.exec(agent) ?? []
  const width = Math.min(innerWidth, frameWidth)
  const safeAreaInsets = {
    top: isDesktop ? 0 : inset('top'),
    bottom: isDesktop ? 0 : inset('bottom'),
    left: 0,
    right: 0,
  }
  return {
    platform,
    brand: platform === 'ios' ? 'Apple' : (androidModel.split(/[ -]/)[0] ?? ''),
    model: isDesktop ? 'PC' : platform === 'ios' ? 'iPhone' : androidModel,
    osName: platform === 'other' ? 'web' : platform,
    deviceType: isDesktop ? 'pc' : 'phone',
    deviceId: deviceId(),
    screenWidth: width,
    screenHeight: innerHeight,
    windowWidth: width,
    windowHeight: innerHeight,
    windowBottom: 0,
    statusBarHeight: safeAreaInsets.top,
    safeArea: {
      top: safeAreaInsets.top,
      bottom: innerHeight - safeAreaInsets.bottom,
      left: 0,
      right: width,
      width,
      height: innerHeight - safeAreaInsets.top - safeAreaInsets.bottom,
    },
    safeAreaInsets,
  }
}
