import { config } from '@/config'
import { PhoneFailure } from './phone-failure'
import { playOutside } from './phone/outside'
import { storage } from './storage'

/** Apps of the same platform that this one works with. */
type KnownApp = 'courier'

const apps = { courier: config.courierApp }

/* A browser knows nothing of other apps: they come and go with the answers given here. */
const installed = (app: KnownApp) => `phone:installed:${app}`

export const isInstalled = async (app: KnownApp) => storage.get<boolean>(installed(app)) ?? false

/** Opens another app at one of its pages. */
export async function launchApp(app: KnownApp, { path, query }: { path: string; query: string }) {
  const { name } = apps[app]
  const outcome = await playOutside({
    service: name,
    asked: ['打开页面', query ? `${path}?${query}` : path],
    outcomes: { 无法打开: 'failed', 卸载这个应用: 'removed', 返回: 'opened' },
  })
  if (outcome === 'removed') storage.set(installed(app), false)
  if (outcome === 'failed') throw new PhoneFailure(`无法打开${name}`)
}

/** The store page of a package, in the store that a phone of this brand has. */
const storePages: Record<string, (id: string) => string> = {
  huawei: (id) => `appmarket://details?id=${id}`,
  xiaomi: (id) => `https://app.mi.com/details?id=${id}`,
  redmi: (id) => `https://app.mi.com/details?id=${id}`,
  oppo: (id) => `market://details?id=${id}`,
  vivo: (id) => `vivomarket://details?id=${id}`,
}
const tencentStore = (id: string) => `tmast://appdetails?pkgname=${id}`

/** Opens the sitters' app in the store of the phone. */
export async function openStore(brand: string) {
  const { name, package: id } = apps.courier
  const wantsIt = await playOutside({
    service: '应用商店',
    asked: [name, (storePages[brand.toLowerCase()] ?? tencentStore)(id)],
    outcomes: { 安装: true, 返回: false },
  })
  if (wantsIt) storage.set(installed('courier'), true)
}

export async function openMiniProgram({ id, path }: { id: string; path: string }) {
  await playOutside({ service: '微信小程序', asked: ['打开小程序', path, id], outcomes: { 返回: undefined } })
}

/** Opens a web address in the browser, and any other scheme in the app that it belongs to. */
export async function openLink(url: string) {
  const { protocol } = new URL(url, location.href)
  if (/^https?:$/.test(protocol)) {
    window.open(url, '_blank', 'noopener')
    return
  }
  const service = protocol === 'weixin:' ? '微信小程序' : '打开其他应用'
  await playOutside({ service, asked: ['打开链接', url], outcomes: { 返回: undefined } })
}
