export { onHide, onLeave, onPullDownRefresh, onShow, useKept, usePage } from './hooks'
export { overlayOpened, useBackCloses } from './overlays'
export {
  back,
  finishPages,
  finishRoad,
  open,
  openLinked,
  prePage,
  redirect,
  relaunch,
  renew,
  restart,
  setBarColours,
  stack,
  topPage,
  whileOnTop,
  type OpenPage,
} from './stack'
export { address, queryParams, readRecord, readRecords, readTexts, type PageQuery, type QueryValue } from './address'
