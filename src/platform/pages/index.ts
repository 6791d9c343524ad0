export { onHide, onLeave, onPullDownRefresh, onShow, usePage, useSavedState } from './hooks'
export { savePageState } from './page-state'
export { overlayOpened, useBackCloses } from './overlays'
export {
  back,
  finishPages,
  finishFlow,
  open,
  prePage,
  redirect,
  relaunch,
  relaunchRestored,
  rebuildPages,
  restart,
  setBarColours,
  stack,
  stepBack,
  topPage,
  trackTopPage,
  type OpenPage,
} from './stack'
export { address, queryParams, type PageQuery, type QueryValue } from './address'
