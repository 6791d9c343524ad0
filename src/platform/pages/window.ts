/** The window settings of a page. They override the defaults below. */
export interface WindowSettings {
  navigationBarTitleText?: string
  /** "custom": no system bar; the page has its own header below the status bar. */
  navigationStyle?: 'default' | 'custom'
  navigationBarBackgroundColor?: string
  navigationBarTextStyle?: 'black' | 'white'
  /** "float": the bar covers the content and blurs what scrolls below it. */
  titleNView?: 'float'
  enablePullDownRefresh?: boolean
  /** The distance from the end of a list, in px, at which it loads the next page. */
  onReachBottomDistance?: number
  disableScroll?: boolean
  /** The page depends on the page below, which is built first, also after a reload. */
  needsPageBelow?: boolean
  /** The page shows made-up people, prices and offers, and is marked as a sample. */
  isSample?: boolean
  /** The colour behind the content, which also shows when the page is pulled past its ends. */
  backgroundColorTop?: string
}

type Always = 'navigationBarTitleText' | 'navigationBarBackgroundColor' | 'onReachBottomDistance' | 'backgroundColorTop'

/** The settings of an open page, with the defaults filled in. */
export type PageWindow = WindowSettings & Required<Pick<WindowSettings, Always>>

export const windowDefaults: PageWindow = {
  navigationBarTitleText: 'Tovimo',
  navigationStyle: 'default',
  navigationBarBackgroundColor: '#FFFFFF',
  navigationBarTextStyle: 'black',
  onReachBottomDistance: 50,
  backgroundColorTop: '#F7F7F7',
}
