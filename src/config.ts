/** Build settings. The URLs come from the environment at build time. The defaults are those of the stand-in server. */
const { VITE_API_URL, VITE_SOCKET_URL, VITE_CDN_URL, VITE_CLOUD_URL, VITE_OCR_URL, VITE_WEB_URL, VITE_COMPANY_URL } =
  import.meta.env
const { VITE_MAP_URL, VITE_AMAP_URL, VITE_BMAP_URL, VITE_TILE_URL, VITE_AMAP_KEY, VITE_DRIVE_URL, VITE_SPEECH_URL } =
  import.meta.env
const { VITE_PUSH_URL } = import.meta.env

/** The host of the API also has the platform's web pages, and everything else of the stand-in server. */
const siteurl = new URL(VITE_API_URL, location.origin).origin
const socketOrigin = siteurl.replace(/^http/, 'ws')

export const config = {
  appurl: VITE_API_URL,
  socketurl: VITE_SOCKET_URL ?? `${socketOrigin}/socket`,
  /** The WebSocket of the push service. */
  pushurl: VITE_PUSH_URL ?? `${socketOrigin}/push`,
  cdnurl: VITE_CDN_URL ?? `${siteurl}/cdn`,
  /** The base URL of the app's cloud functions. */
  cloudurl: VITE_CLOUD_URL ?? `${siteurl}/cloud`,
  /** The map service's web API. */
  mapurl: VITE_MAP_URL ?? `${siteurl}/map`,
  /** The web APIs of two other map services. */
  amapurl: VITE_AMAP_URL ?? `${siteurl}/map/amap`,
  bmapurl: VITE_BMAP_URL ?? `${siteurl}/map/bmap`,
  amapkey: VITE_AMAP_KEY ?? '7d1c0be5a94f4e0fb2c86a3d5e97f210',
  /** The map tiles, by zoom, column and row. */
  tileurl: VITE_TILE_URL ?? `${siteurl}/map/tiles/{z}/{x}/{y}.svg`,
  /** The speech recognition service. */
  speechurl: VITE_SPEECH_URL ?? `${siteurl}/speech`,
  /** The company's cloud drive. `{domain}` is the platform's part of it. */
  driveurl: VITE_DRIVE_URL ?? `${siteurl}/drive/{domain}`,
  /** The text recognition service. */
  ocrurl: VITE_OCR_URL ?? `${siteurl}/ocr`,
  /** The URL of the web app, for links that leave the app. */
  weburl: VITE_WEB_URL ?? location.origin,
  siteurl,
  /** The host of the company's website. */
  companyurl: VITE_COMPANY_URL ?? siteurl,
  appid: import.meta.env.VITE_WECHAT_APP_ID ?? '',
  /** The mini program of this app. */
  miniProgram: import.meta.env.VITE_MINI_PROGRAM ?? 'wx5f3a1c9e7d2b8046',
  /** The platform's app for sitters, with its names in the phone, the stores and WeChat. */
  courierApp: {
    name: 'Tovimo商家端',
    package: import.meta.env.VITE_COURIER_PACKAGE ?? 'com.tovimo.courier',
    miniProgram: import.meta.env.VITE_COURIER_MINI_PROGRAM ?? 'gh_tovimocourier',
  },
  versionName: '1.2.38',
  versionCode: '1238',
  debug: import.meta.env.VITE_DEBUG === 'true',
}

export const networkTimeout = {
  request: 60_000,
  /** Short for a chat message, because later messages wait for it. Whether it has arrived can be looked up. */
  message: 10_000,
  connectSocket: 10_000,
  uploadFile: 10_000,
  downloadFile: 1_000_000,
}
