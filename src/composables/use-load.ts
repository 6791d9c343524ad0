import { shallowReactive } from 'vue'
import { failureMessage, isRefused, needsLogin, showFailure } from '@/common/request/failure'
import { onShow } from '@/platform/pages/index'

export interface Load<T> {
  readonly data: T | undefined
  state: 'loading' | 'failed' | 'ready'
  /** Why the request failed. */
  error: string
  needsLogin: boolean
  /** The server refused the request: a retry would fail, too. */
  isRefused: boolean
  /** Loads the data again. The old data stays until the response arrives. */
  reload: () => Promise<void>
  /** Shows this error in place of the data. */
  fail: (error: unknown) => void
  /**
   * Replaces the data after a change. A request that is under way is repeated, since its response may lack the change.
   */
  set(data: T): void
}

/** Loads data at once, and with `onShow` also each time the page is shown again. The newest request wins. */
export function useLoad<T>(
  load: () => Promise<T>,
  /** `initial` is shown until the response arrives. */
  options: { onShow?: boolean; initial?: T } = {},
): Load<T> {
  let newestRequest: symbol | undefined

  const result: Load<T> & { data: T | undefined } = shallowReactive({
    data: options.initial,
    state: options.initial ? 'ready' : 'loading',
    error: '',
    needsLogin: false,
    isRefused: false,
    reload: async () => {
      const request = (newestRequest = Symbol())
      if (result.state === 'failed') result.state = 'loading'
      try {
        const data = await load()
        if (newestRequest !== request) return
        result.data = data
        result.state = 'ready'
      } catch (error) {
        if (newestRequest !== request) return
        // Old data is better than an error in its place.
        if (result.state === 'ready') void showFailure(error)
        else result.fail(error)
      } finally {
        if (newestRequest === request) newestRequest = undefined
      }
    },
    fail: (error: unknown) => {
      result.error = failureMessage(error)
      result.needsLogin = needsLogin(error)
      result.isRefused = isRefused(error)
      result.state = 'failed'
    },
    set: (data: T) => {
      result.data = data
      if (newestRequest) void result.reload()
    },
  })
  void result.reload()
  // The first request may still be under way when the page shows for the first time.
  if (options.onShow) onShow(() => result.state !== 'loading' && void result.reload())
  return result
}
