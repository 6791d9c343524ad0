import { getSitterProgramLink } from '@/api/jobs'
import { config } from '@/config'
import { address, queryParams, trackTopPage } from '@/platform/pages'
import { isInstalled, launchApp, openLink, openMiniProgram, openStore } from '@/platform/other-apps'
import { shareServices } from '@/platform/sharing'
import { systemInfo } from '@/platform/system'
import { modal, toast } from '@/platform/ui'

/** Opens a page of the sitters' app. If the app isn't installed, offers its mini program or the app store. */
export async function toCourier(path: string, query: Record<string, string | number> = {}) {
  try {
    if (await isInstalled('courier')) return await launchApp('courier', { path, query: queryParams(query) })
    const wantsMiniProgram = await modal({
      title: '提示',
      content: '未安装Tovimo商家端，您可以前往小程序或应用商城下载app',
      confirmText: '小程序',
      cancelText: '应用商城',
    })
    if (wantsMiniProgram === undefined) return
    if (!wantsMiniProgram) await openStore(systemInfo().brand)
    else if ((await shareServices()).includes('weixin'))
      await openMiniProgram({ id: config.courierApp.miniProgram, path: address(path, query) })
    else toast('请安装微信')
  } catch (error) {
    toast(error instanceof Error ? error.message : String(error))
  }
}

/** Opens a page of the sitters' mini program, unless the user leaves the current page before the link has loaded. */
export async function openSitterProgram(path?: string) {
  const isStillHere = trackTopPage()
  const link = await getSitterProgramLink(path)
  if (isStillHere()) await openLink(link)
}
