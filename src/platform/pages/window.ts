/** The window settings of a page, which go over the defaults below. */
export interface WindowSettings {
  navigationBarTitleText?: string
  /** "custom": no system bar, the page draws its own header below the status bar. */
  navigationStyle?: 'default' | 'custom'
  navigationBarBackgroundColor?: string
  navigationBarTextStyle?: 'black' | 'white'
  /** "float": the bar lies over the content and blurs what passes under it. */
  titleNView?: 'float'
  enablePullDownRefresh?: boolean
  /** How many px before its end a list asks for more. */
  onReachBottomDistance?: number
  disableScroll?: boolean
  /** The page completes the one below it, which is built first, also after a reload. */
  isPart?: boolean
  /** The page shows made-up people, prices and offers, and says so. */
  isSample?: boolean
  /** Colour behind the content, also where a pull reaches past its ends. */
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
