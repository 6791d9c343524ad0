import { config } from '@/config'
import { callFunction } from './cloud'
import { open } from './pages'
import { PhoneFailure } from './phone-failure'
import { simulateService, type ServiceRequest } from './phone/simulate'
import { storage } from './storage'

/** Other apps of the same platform. */
type KnownApp = 'courier'

const apps = { courier: config.courierApp }

/* Browsers can't detect installed apps, so the last simulated installation or removal is stored. */
const installedKey = (app: KnownApp) => `phone:installed:${app}`

export const isInstalled = async (app: KnownApp) => storage.get<boolean>(installedKey(app)) ?? false

const REAL_NAME_PAGES = '/pages/user/authentication/realname/'
/** Pages of the sitters' app for job applications. This app has them as well. */
const JOB_PAGES = /^\/pages\/(user\/(pet|check)|notice)\//

/** Simulates a page of the sitters' app. If users verify their real name there, the server is informed. */
async function simulateSitterApp<Answer>(page: string, { outcomes, ...request }: ServiceRequest<Answer>) {
  const realNameVerified = Symbol()
  const openHere = Symbol()
  const outcome = await simulateService<Answer | symbol>({
    ...request,
    outcomes: {
      ...(page.startsWith(REAL_NAME_PAGES) && { 完成实名认证: realNameVerified }),
      ...(JOB_PAGES.test(page) && { 在这里打开: openHere }),
      ...outcomes,
    },
  })
  if (outcome === realNameVerified) await callFunction('checkRealName', { token: storage.get<string>('accessToken') })
  if (outcome === openHere) open(page)
  return outcome
}

/** Opens another app at one of its pages. */
export async function launchApp(app: KnownApp, { path, query }: { path: string; query: string }) {
  const { name } = apps[app]
  const page = query ? `${path}?${query}` : path
  const outcome = await simulateSitterApp(page, {
    service: name,
    lines: ['打开页面', page],
    outcomes: { 无法打开: 'failed', 卸载这个应用: 'removed', 返回: 'opened' },
  })
  if (outcome === 'removed') storage.set(installedKey(app), false)
  if (outcome === 'failed') throw new PhoneFailure(`无法打开${name}`)
}

/** The URL of an app's store page, by the phone's brand. */
const storePages: Record<string, (id: string) => string> = {
  huawei: (id) => `appmarket://details?id=${id}`,
  xiaomi: (id) => `https://app.mi.com/details?id=${id}`,
  redmi: (id) => `https://app.mi.com/details?id=${id}`,
  oppo: (id) => `market://details?id=${id}`,
  vivo: (id) => `vivomarket://details?id=${id}`,
}
const tencentStore = (id: string) => `tmast://appdetails?pkgname=${id}`

/** Opens the store page of the sitters' app. */
export async function openStore(brand: string) {
  const { name, package: id } = apps.courier
  const wantsIt = await simulateService({
    service: '应用商店',
    lines: [name, (storePages[brand.toLowerCase()] ?? tencentStore)(id)],
    outcomes: { 安装: true, 返回: false },
  })
  if (wantsIt) storage.set(installedKey('courier'), true)
}

export async function openMiniProgram({ id, path }: { id: string; path: string }) {
  await simulateSitterApp(path, {
    service: '微信小程序',
    lines: ['打开小程序', path, id],
    outcomes: { 返回: undefined },
  })
}

/** Opens a web URL in the browser, and any other URL in the app that handles its scheme. */
export async function openLink(url: string) {
  const { protocol } = new URL(url, location.href)
  if (/^https?:$/.test(protocol)) {
    window.open(url, '_blank', 'noopener')
    return
  }
  const service = protocol === 'weixin:' ? '微信小程序' : '打开其他应用'
  await simulateService({ service, lines: ['打开链接', url], outcomes: { 返回: undefined } })
}
