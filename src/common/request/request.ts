import { trackSession } from '@/common/session'
import { config, networkTimeout } from '@/config'
import { http, httpUpload, type HttpResponse } from '@/platform/http'
import { storage } from '@/platform/storage'
import { loading, toast } from '@/platform/ui'
import type { ApiEnvelope } from '@/types/common'
import { orDefault, read, type Reader } from '@/types/reader'
import { isEnvelope, RequestFailure } from './failure'
import { masked } from './masked'

interface RequestOptions<T = unknown> {
  /** A path below the API's base URL, or an absolute URL. */
  url: string
  /** The query of a GET, or the body of a POST. */
  data?: Record<string, unknown>
  header?: Record<string, string>
  /** The text of a loading indicator, which is shown while the request runs. */
  loadingTip?: string
  /** The minimum time in ms that the indicator is shown. */
  loadingDuration?: number
  /** The field of the envelope to return; '' returns the whole envelope. */
  business?: keyof ApiEnvelope | ''
  /** For calls where every code but this one means success. */
  failureCode?: number
  /** The declaration of the response. Without one, the response isn't checked. */
  reads?: Reader<T>
  /** The result is a text for the user, which the server may send in `msg` instead of `data`. */
  orMessage?: boolean
  /** Returns the body of any response with a status from 200 to 401, without checking it. */
  skipInterceptorResponse?: boolean
  toastError?: boolean
  signal?: AbortSignal
  /** The timeout in ms. */
  timeout?: number
  success?: (value: T) => void
  fail?: (failure: RequestFailure) => void
}

export interface UploadOptions<T = unknown> extends RequestOptions<T> {
  file: File
  name?: string
  formData?: Record<string, string>
  onProgress?: (percent: number) => void
}

/** The storage keys that are removed when the login token is no longer valid. */
export const sessionKeys = ['vururada:user', 'vururada:statis', 'accessToken'] as const

const settings = {
  baseUrl: config.appurl,
  debug: config.debug,
  /** The login token for a page that can't read the app's storage. */
  token: '',
}

const log = (...parts: unknown[]) => {
  if (settings.debug) console.info(...parts.map(masked))
}

/** Returns the absolute URL of a call. */
export const absoluteUrl = (url: string) => (url.startsWith('/') ? settings.baseUrl + url : url)

/** Returns the request headers. Only requests to the API's own host carry the login token. */
export function headers(url: string, own: Record<string, string> = {}): Record<string, string> {
  const ours = new URL(url, location.href).origin === new URL(settings.baseUrl, location.href).origin
  return ours ? { token: settings.token || (storage.get<string>('accessToken') ?? ''), ...own } : own
}

function withQuery(url: string, data: Record<string, unknown> = {}): string {
  const query = new URLSearchParams()
  for (const [key, value] of Object.entries(data)) {
    if (value === undefined || value === null) continue
    query.append(key, typeof value === 'object' ? JSON.stringify(value) : String(value))
  }
  const text = query.toString()
  return text ? `${url}${url.includes('?') ? '&' : '?'}${text}` : url
}

function unwrap<T>(
  options: RequestOptions<T>,
  response: HttpResponse,
  token: string | undefined,
  isCurrent: () => boolean,
): unknown {
  const { statusCode = 0, data: body } = response
  if (statusCode >= 200 && statusCode <= 401) {
    if (options.skipInterceptorResponse) return body
    if (isEnvelope(body)) {
      const success = options.failureCode === undefined ? body.code === 1 : body.code !== options.failureCode
      const envelope = { ...body, success }
      if (envelope.success) {
        const field = options.business ?? 'data'
        const content = field ? envelope[field] : envelope
        const { reads, orMessage } = options
        if (!reads) return content ?? envelope.msg
        // A text for the user may be in `msg` instead. A `msg` of "ok" isn't one.
        const value = orMessage && envelope.msg !== 'ok' ? content || envelope.msg : content
        // A missing record is a failure. A missing text, number or list counts as empty.
        const known = read('fields' in reads ? reads : orDefault(reads), value)
        if (settings.debug || import.meta.env.DEV)
          void import('./undeclared').then((tool) => tool.reportUndeclared(options.url, value, known))
        if (known !== undefined || 'isOptional' in reads) return known
      }
      // A late response from an earlier session must not end the current one.
      if (body.code === 401 && token === (storage.get('accessToken') ?? '')) storage.remove(...sessionKeys)
    }
  }
  throw new RequestFailure(response, isCurrent)
}

async function run<T>(
  options: RequestOptions<T>,
  token: string | undefined,
  send: () => Promise<HttpResponse>,
): Promise<T> {
  const start = Date.now()
  const isCurrent = trackSession()
  const endLoading = options.loadingTip ? loading(options.loadingTip) : undefined
  log('request: ', { url: options.url, data: options.data })
  let response: HttpResponse
  try {
    response = await send()
  } finally {
    const elapsed = Date.now() - start
    log(`请求用时 ${elapsed} 毫秒`)
    if (endLoading) setTimeout(endLoading, Math.max(0, (options.loadingDuration ?? 500) - elapsed))
  }

  // The promise of a cancelled request never settles.
  if (response.errMsg === 'request:fail abort') return new Promise(() => {})
  try {
    const value = unwrap(options, response, token, isCurrent) as T
    log('response success: ', value)
    return value
  } catch (failure) {
    log('response failure: ', response)
    if (options.toastError) toast((failure as RequestFailure).message)
    throw failure
  }
}

/** Supports both styles of callers: those that await the promise, and those that pass `success` and `fail`. */
function withCallbacks<T>(options: RequestOptions<T>, response: Promise<T>): Promise<T> {
  if (!options.success && !options.fail) return response
  return response.then(
    (value) => (options.success?.(value), value),
    (failure: RequestFailure) => {
      if (!options.fail) throw failure
      options.fail(failure)
      return new Promise<T>(() => {})
    },
  )
}

const request = <T>(method: 'GET' | 'POST', options: RequestOptions<T>): Promise<T> => {
  const url = absoluteUrl(options.url)
  const isPost = method === 'POST'
  const sentHeaders = headers(url, options.header)
  return withCallbacks(
    options,
    run(options, sentHeaders.token, () =>
      http({
        method,
        url: isPost ? url : withQuery(url, options.data),
        headers: { ...(isPost && { 'Content-Type': 'application/json' }), ...sentHeaders },
        body: isPost ? JSON.stringify(options.data ?? {}) : undefined,
        timeout: options.timeout ?? networkTimeout.request,
        signal: options.signal,
      }),
    ),
  )
}

/** Calls the platform server and checks the response. It shows a failure only with `toastError`. */
export const $api = {
  setConfig: (changes: Partial<typeof settings>) => void Object.assign(settings, changes),
  get: <T>(options: RequestOptions<T>) => request<T>('GET', options),
  post: <T>(options: RequestOptions<T>) => request<T>('POST', options),
  upload: <T>(options: UploadOptions<T>): Promise<T> => {
    const url = absoluteUrl(options.url)
    const ownHeaders = headers(url, options.header)
    return withCallbacks(
      options,
      run(options, ownHeaders.token, () =>
        httpUpload({
          url,
          file: options.file,
          fileName: options.file.name,
          name: options.name ?? 'file',
          fields: options.formData ?? {},
          headers: ownHeaders,
          timeout: networkTimeout.uploadFile,
          signal: options.signal,
          onProgress: options.onProgress,
        }),
      ),
    )
  },
}
