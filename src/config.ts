/** Build settings. The addresses come from the environment at build time; the stand-in server's are the default. */
const { VITE_API_URL, VITE_SOCKET_URL, VITE_CDN_URL, VITE_CLOUD_URL, VITE_OCR_URL, VITE_WEB_URL, VITE_COMPANY_URL } =
  import.meta.env
const { VITE_MAP_URL, VITE_AMAP_URL, VITE_BMAP_URL, VITE_TILE_URL, VITE_AMAP_KEY, VITE_DRIVE_URL, VITE_SPEECH_URL } =
  import.meta.env
const { VITE_PUSH_URL } = import.meta.env

/** The platform's own web pages stand beside its API, and all of the stand-in server does. */
const siteurl = new URL(VITE_API_URL, location.origin).origin
const socketOrigin = siteurl.replace(/^http/, 'ws')

export const config = {
  appurl: VITE_API_URL,
  socketurl: VITE_SOCKET_URL ?? `${socketOrigin}/socket`,
  /** The push service's line to this phone. */
  pushurl: VITE_PUSH_URL ?? `${socketOrigin}/push`,
  cdnurl: VITE_CDN_URL ?? `${siteurl}/cdn`,
  /** The app's cloud functions, each below this address by its name. */
  cloudurl: VITE_CLOUD_URL ?? `${siteurl}/cloud`,
  /** The map service's web API. */
  mapurl: VITE_MAP_URL ?? `${siteurl}/map`,
  /** The web services of two other map companies. */
  amapurl: VITE_AMAP_URL ?? `${siteurl}/map/amap`,
  bmapurl: VITE_BMAP_URL ?? `${siteurl}/map/bmap`,
  amapkey: VITE_AMAP_KEY ?? '7d1c0be5a94f4e0fb2c86a3d5e97f210',
  /** The pictures that maps are put together from, by zoom, column and row. */
  tileurl: VITE_TILE_URL ?? `${siteurl}/map/tiles/{z}/{x}/{y}.svg`,
  /** The speech recognition service. */
  speechurl: VITE_SPEECH_URL ?? `${siteurl}/speech`,
  /** The company's cloud drive, by the name of the platform's part of it. */
  driveurl: VITE_DRIVE_URL ?? `${siteurl}/drive/{domain}`,
  /** The text recognition service. */
  ocrurl: VITE_OCR_URL ?? `${siteurl}/ocr`,
  /** Address of the web edition, for links that leave the app. */
  weburl: VITE_WEB_URL ?? location.origin,
  siteurl,
  /** The host of the company's own web site. */
  companyurl: VITE_COMPANY_URL ?? siteurl,
  appid: import.meta.env.VITE_WECHAT_APP_ID ?? '',
  /** The mini program of this app. */
  miniProgram: import.meta.env.VITE_MINI_PROGRAM ?? 'wx5f3a1c9e7d2b8046',
  /** The sitters' app of the same platform, as the phone, the stores and WeChat know it. */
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
  /** For a chat message, since later ones wait for it. Whether it has arrived can be looked up. */
  message: 10_000,
  connectSocket: 10_000,
  uploadFile: 10_000,
  downloadFile: 1_000_000,
}
