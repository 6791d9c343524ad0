import type { WindowSettings } from '@/platform/pages/window'

/** The home page. It is in a file of its own because it opens before the page table has loaded. */
export const entryPage = 'pages/index'

export const entryWindow: WindowSettings = {
  navigationBarTitleText: 'Tovimo-全国上门宠物服务平台',
  navigationStyle: 'custom',
  enablePullDownRefresh: true,
}
