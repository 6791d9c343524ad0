import { PhoneFailure } from './phone-failure'

type Source = typeof MediaSource

/** iPhones only have a `ManagedMediaSource`, and before iOS 17.1 neither. */
const findSource = () =>
  (window as { ManagedMediaSource?: Source }).ManagedMediaSource ?? (window.MediaSource as Source | undefined)

/** Seconds that a picture may be late before some are left out. */
const LATEST = 4

const nextEvent = (target: EventTarget, event: string) =>
  new Promise((resolve) => target.addEventListener(event, resolve, { once: true }))

/** Jumps to what arrives now: viewers come in the middle, and a bad connection leaves gaps. */
function keepUp(video: HTMLVideoElement, { buffered }: SourceBuffer) {
  const last = buffered.length - 1
  if (last < 0) return
  const [start, end] = [buffered.start(last), buffered.end(last)]
  const isStuck = video.currentTime < start && video.readyState < video.HAVE_FUTURE_DATA
  if (isStuck || end - video.currentTime > LATEST) video.currentTime = Math.max(start, end - 1)
}

/** Hands a film over part by part, as it arrives. */
async function feed(video: HTMLVideoElement, url: string, signal: AbortSignal) {
  const { ok, body, headers } = await fetch(url, { signal })
  if (!ok || !body) return
  const type = headers.get('content-type') ?? ''
  const Source = findSource()
  if (!Source?.isTypeSupported(type)) throw new PhoneFailure('这部手机播放不了这场直播，请更新系统或换一台手机观看')
  const source = new Source()
  // An iPhone opens the source only if the film can't be sent on to a television.
  video.disableRemotePlayback = true
  video.src = URL.createObjectURL(source)
  await nextEvent(source, 'sourceopen')
  URL.revokeObjectURL(video.src)
  const buffer = source.addSourceBuffer(type)
  const reader = body.getReader()
  for (let part = await reader.read(); !part.done; part = await reader.read()) {
    buffer.appendBuffer(part.value)
    await nextEvent(buffer, 'updateend')
    keepUp(video, buffer)
  }
}

/** Shows a broadcast as it is now, until it breaks off or `signal` ends it. */
export async function showStream(video: HTMLVideoElement, url: string, signal: AbortSignal) {
  const isFile = /\.\w+$/.test(url)
  // Safari can't play a file that has no end by its address.
  if (!isFile && navigator.vendor.startsWith('Apple')) return feed(video, url, signal)
  video.loop = isFile
  // Firefox would show again what it has kept of the same address.
  video.src = `${url}#${Date.now()}`
  await Promise.race([nextEvent(video, 'ended'), nextEvent(video, 'error')])
}
