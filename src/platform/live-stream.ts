import { PhoneFailure } from './phone-failure'

type Source = typeof MediaSource

/** iPhones only have `ManagedMediaSource`, and neither of the two before iOS 17.1. */
const findSource = () =>
  (window as { ManagedMediaSource?: Source }).ManagedMediaSource ?? (window.MediaSource as Source | undefined)

/** The maximum delay in seconds. Beyond it, playback skips ahead. */
const MAX_DELAY = 4

const nextEvent = (target: EventTarget, event: string) =>
  new Promise((resolve) => target.addEventListener(event, resolve, { once: true }))

/** Skips to the newest part: viewers join in the middle, and a bad connection leaves gaps. */
function skipDelay(video: HTMLVideoElement, { buffered }: SourceBuffer) {
  const last = buffered.length - 1
  if (last < 0) return
  const [start, end] = [buffered.start(last), buffered.end(last)]
  const isStuck = video.currentTime < start && video.readyState < video.HAVE_FUTURE_DATA
  if (isStuck || end - video.currentTime > MAX_DELAY) video.currentTime = Math.max(start, end - 1)
}

/** Feeds a stream to the video element part by part. */
async function feedStream(video: HTMLVideoElement, url: string, signal: AbortSignal) {
  const { ok, body, headers } = await fetch(url, { signal })
  if (!ok || !body) return
  const type = headers.get('content-type') ?? ''
  const Source = findSource()
  if (!Source?.isTypeSupported(type)) throw new PhoneFailure('这部手机播放不了这场直播，请更新系统或换一台手机观看')
  const source = new Source()
  // An iPhone only opens the source if AirPlay is off.
  video.disableRemotePlayback = true
  video.src = URL.createObjectURL(source)
  await nextEvent(source, 'sourceopen')
  URL.revokeObjectURL(video.src)
  const buffer = source.addSourceBuffer(type)
  const reader = body.getReader()
  for (let part = await reader.read(); !part.done; part = await reader.read()) {
    buffer.appendBuffer(part.value)
    await nextEvent(buffer, 'updateend')
    skipDelay(video, buffer)
  }
}

/** Plays a live broadcast until it ends, breaks off, or `signal` is aborted. */
export async function showStream(video: HTMLVideoElement, url: string, signal: AbortSignal) {
  const isFile = /\.\w+$/.test(url)
  // Safari can't play an endless file from a URL.
  if (!isFile && navigator.vendor.startsWith('Apple')) return feedStream(video, url, signal)
  video.loop = isFile
  // The fragment bypasses Firefox's cache, which would replay the old stream.
  video.src = `${url}#${Date.now()}`
  await Promise.race([nextEvent(video, 'ended'), nextEvent(video, 'error')])
}
