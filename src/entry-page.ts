import type { WindowSettings } from '@/platform/pages/window'

/** The page that the app starts with, apart from the others: it opens before their list is there. */
export const entryPage = 'pages/index'

export const entryWindow: WindowSettings = {
  navigationBarTitleText: 'Tovimo-全国上门宠物服务平台',
  navigationStyle: 'custom',
  enablePullDownRefresh: true,
}
