export { onHide, onLeave, onPullDownRefresh, onShow, usePage } from './hooks'
export { overlayOpened, useBackCloses } from './overlays'
export {
  back,
  finishPages,
  finishRoad,
  open,
  prePage,
  redirect,
  relaunch,
  renew,
  setBarColours,
  stack,
  topPage,
  whileOnTop,
  type OpenPage,
} from './stack'
export { address, queryParams, readRecord, type PageQuery, type QueryValue } from './address'
