import { syncClock } from './clock'
import { showArrivedMessages } from './phone/inbox'

/** The result of a request. Failures are returned in the same form as responses. */
export interface HttpResponse {
  /** The HTTP status, if there was a response. */
  statusCode?: number
  data?: unknown
  errMsg: string
}

export interface HttpRequest {
  method: 'GET' | 'POST'
  url: string
  headers: Record<string, string>
  body?: string | Blob
  timeout: number
  signal?: AbortSignal
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

declare global {
  interface Window {
    /** Requests that index.html has started for the first page, by their URL. A failed one resolves to `undefined`. */
    early?: { token: string; answers: Map<string, Promise<{ date: string | null; text: string } | undefined>> }
  }
}

/** Returns the response of an early request. It can be used once, by the same user, within the first minute. */
function takeEarlyResponse(url: string, token: string | undefined) {
  const { early } = window
  const earlyResponse = early?.answers.get(url)
  early?.answers.delete(url)
  return early?.token === token && performance.now() < 60_000 ? earlyResponse : undefined
}

/** Replaces `AbortSignal.any`, which older iPhones lack. */
function anySignal(signals: AbortSignal[]): AbortSignal {
  const joined = new AbortController()
  const { signal } = joined
  for (const source of signals) {
    if (source.aborted) joined.abort()
    source.addEventListener('abort', () => joined.abort(), { signal })
  }
  return signal
}

export async function http({ url, timeout, signal, ...init }: HttpRequest): Promise<HttpResponse> {
  const timeoutSignal = AbortSignal.timeout(timeout)
  // No `await` without an early request: even one tick would send the request after the first paint.
  const taken = takeEarlyResponse(url, init.headers.token)
  const early = taken && (await taken)
  if (early && !signal?.aborted) {
    syncClock(early.date)
    return { statusCode: 200, data: parse(early.text), errMsg: 'request:ok' }
  }
  try {
    const response = await fetch(url, {
      ...init,
      // Some GET requests change records, and have to reach the server each time.
      cache: 'no-store',
      signal: signal ? anySignal([signal, timeoutSignal]) : timeoutSignal,
    })
    syncClock(response.headers.get('date'))
    const result = { statusCode: response.status, data: parse(await response.text()), errMsg: 'request:ok' }
    showArrivedMessages(response.headers.get('phone-message'))
    return result
  } catch (error) {
    return {
      errMsg: signal?.aborted
        ? 'request:fail abort'
        : `request:fail ${timeoutSignal.aborted ? 'timeout' : String(error)}`,
    }
  }
}

export interface HttpUpload {
  url: string
  file: Blob
  fileName: string
  name: string
  fields: Record<string, string>
  headers: Record<string, string>
  timeout: number
  signal?: AbortSignal
  onProgress?: (percent: number, sent: number, total: number) => void
}

/** Uploads a file as form data. The timeout restarts with each sign of progress. */
export function httpUpload(upload: HttpUpload): Promise<HttpResponse> {
  const form = new FormData()
  for (const [name, value] of Object.entries(upload.fields)) form.append(name, value)
  form.append(upload.name, upload.file, upload.fileName)

  return new Promise((resolve) => {
    const request = new XMLHttpRequest()
    let timer: ReturnType<typeof setTimeout>
    const restartTimer = () => {
      clearTimeout(timer)
      timer = setTimeout(() => request.abort(), upload.timeout)
    }
    const finish = (result: HttpResponse) => {
      clearTimeout(timer)
      resolve(result)
    }
    request.open('POST', upload.url)
    for (const [name, value] of Object.entries(upload.headers)) request.setRequestHeader(name, value)
    request.upload.onprogress = ({ loaded, total }) => {
      restartTimer()
      upload.onProgress?.(Math.round((loaded / total) * 100), loaded, total)
    }
    request.onload = () =>
      finish({ statusCode: request.status, data: parse(request.responseText), errMsg: 'uploadFile:ok' })
    request.onerror = () => finish({ errMsg: 'uploadFile:fail' })
    request.onabort = () =>
      finish({ errMsg: upload.signal?.aborted ? 'request:fail abort' : 'uploadFile:fail timeout' })
    upload.signal?.addEventListener('abort', () => request.abort())
    restartTimer()
    request.send(form)
  })
}
