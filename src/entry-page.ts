import type { WindowSettings } from '@/platform/pages/window'

/** The page that the app starts with. It has a file of its own, since it opens before the page table is there. */
export const entryPage = 'pages/index'

export const entryWindow: WindowSettings = {
  navigationBarTitleText: 'Tovimo-全国上门宠物服务平台',
  navigationStyle: 'custom',
  enablePullDownRefresh: true,
}
