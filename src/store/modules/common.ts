import { defineStore } from 'pinia'
import { getUserInfo } from '@/api/account'
import { checkToken, getAdverts, getAppConfig, getPlatformConfig } from '@/api/common'
import { unseen } from '@/common/request/failure'
import { registerUserData, trackSession } from '@/common/session'
import { config } from '@/config'
import { closeSplash } from '@/platform/splash'
import { storage } from '@/platform/storage'
import { modal } from '@/platform/ui'
import {
  AdData,
  AppStyle,
  CommonAppConfig,
  HomeModules,
  PlatformRules,
  type PageBlock,
  type PlatformConfig,
} from '@/types/config'
import { read } from '@/types/reader'
import { useUser } from './user'

interface CommonState {
  appStyle: AppStyle
  appConfig: Partial<CommonAppConfig>
  tvmappConfig: Partial<PlatformConfig>
  appUrl: { api: string; oss: string }
  adData: AdData
  modulesData: HomeModules
  config: { screenshot: boolean; position: boolean; map: boolean }
  /** The state of the launch sequence. After "asking", missing configuration is no longer being loaded. */
  launch: 'asking' | 'done' | 'failed'
  version: string
  versionCode: string
}

/** Storage keys of the cached configuration. It can be deleted; the next start then takes longer. */
export const cachedKeys = ['appConfig', 'commonappconfig'] as const

export const useCommon = defineStore('common', {
  state: (): CommonState => ({
    appStyle: AppStyle.none(),
    // Use the configuration of the last start until the server has responded.
    appConfig: read(CommonAppConfig, storage.get('commonappconfig')) ?? {},
    tvmappConfig: read(PlatformRules, storage.get('appConfig')) ?? {},
    appUrl: { api: config.appurl, oss: config.cdnurl },
    adData: AdData.none(),
    modulesData: HomeModules.none(),
    config: { screenshot: false, position: true, map: true },
    launch: 'asking',
    version: config.versionName,
    versionCode: config.versionCode,
  }),
  getters: {
    /** Suggested words for searching shop goods. */
    searchWords: ({ modulesData }) => modulesData.searchModules.map(({ keywords }) => keywords),
    /** The host for shared links: the app's own host until the server has sent another one. */
    weburl: ({ appConfig }) => appConfig.domain || config.weburl,
    /** Whether the user's real name is verified. Taken from the session until the configuration is loaded. */
    isCertified: ({ tvmappConfig }) =>
      (tvmappConfig.certification ?? useUser().kejcrmuser.realnameauthentication) === 1,
  },
  actions: {
    /** Checks whether the stored session is still valid, then loads the configuration. */
    async init() {
      this.launch = 'asking'
      const token = storage.get<string>('accessToken') ?? ''
      const check = await checkToken(token)
      if (check === 'unreached') {
        closeSplash()
        this.launch = 'failed'
        return
      }

      // The response isn't valid for a session that began or ended meanwhile.
      const isCurrent = token === (storage.get('accessToken') ?? '')
      if (check !== 'unclear' && isCurrent) await this.syncSession(check === 'valid')
      const [, isConfigured] = await Promise.all([this.getAds(), this.getServices(), this.getInfo()])
      this.launch = isConfigured ? 'done' : 'failed'
    },

    async syncSession(isValid: boolean) {
      const user = useUser()
      if (isValid === user.isLogin) return
      if (!isValid) return user.clear()
      // The token is valid, but the user record is missing, so it has to be loaded.
      const result = await unseen(getUserInfo())
      if (result && !user.isLogin && result.userinfo.token === storage.get('accessToken')) user.login(result)
    },

    async getAds() {
      const adverts = await unseen(getAdverts())
      if (!adverts) return
      this.adData = adverts.data
      if (adverts.syspopup) void modal({ content: adverts.syspopup })
      else setTimeout(closeSplash, 100)
    },

    /** Returns whether the configuration has loaded. */
    async getServices(): Promise<boolean> {
      const response = await unseen(getAppConfig(this.version))
      if (!response) return false
      const { appConfig, appStyle, modulesData } = response
      const { item, page } = modulesData.homeModules
      this.appConfig = appConfig
      this.appStyle = appStyle
      this.modulesData = { ...modulesData, homeModules: { page, item: item.map(inLayoutUnits) } }
      storage.set('commonappconfig', appConfig)
      applyTheme(page.style.navigationBarBackgroundColor)
      return true
    },

    /** Loads the platform's configuration. Part of it is about the user, so a login or logout reloads it. */
    async getInfo() {
      const isCurrent = trackSession()
      const response = await unseen(getPlatformConfig())
      if (!response || !isCurrent()) return
      this.tvmappConfig = response.appConfig
      storage.set('appConfig', read(PlatformRules, response.appConfig))
    },

    setConfig(changes: Partial<CommonState['config']>) {
      Object.assign(this.config, changes)
    },
  },
})

registerUserData({
  begin: () => useCommon().getInfo(),
  end: () => {
    const common = useCommon()
    common.tvmappConfig = read(PlatformRules, common.tvmappConfig) ?? {}
    return common.getInfo()
  },
})

/** Converts the sizes of a block to rpx. The server's px refer to a width of 375, rpx to a width of 750. */
export function inLayoutUnits(block: PageBlock): PageBlock {
  const convert = (record?: Record<string, unknown>) =>
    record &&
    Object.fromEntries(
      Object.entries(record).map(([key, value]) => [
        key,
        value ? String(value).replace(/(\d*\.?\d+)px/, (_, pixels: string) => `${Number(pixels) * 2}rpx`) : value,
      ]),
    )
  return { ...block, style: convert(block.style), params: convert(block.params) }
}

export function applyTheme(colour = storage.get<string>('themeColor')) {
  if (!colour) return
  storage.set('themeColor', colour)
  document.documentElement.style.setProperty('--theme', colour)
}
