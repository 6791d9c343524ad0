import { shallowReactive } from 'vue'
import { failureMessage, isRefused, needsLogin, showFailure } from '@/common/request/failure'
import { onShow } from '@/platform/pages/index'

export interface Load<T> {
  readonly data: T | undefined
  state: 'loading' | 'failed' | 'ready'
  /** Why it failed. */
  error: string
  needsLogin: boolean
  /** The server has said no: another try would end like this one. */
  isRefused: boolean
  /** Loads again; what is there stays until the answer. */
  reload: () => Promise<void>
  /** Shows this error in place of the data. */
  fail: (error: unknown) => void
  /** Shows a change of the data. An answer under way may not know of it, so another one is asked for. */
  set(data: T): void
}

/**
 * Loads what a page shows, at once; with `onShow` also each time that the page is back in front.
 * The newest request wins.
 */
export function useLoad<T>(
  load: () => Promise<T>,
  /** `known` is shown until the answer is there. */
  options: { onShow?: boolean; known?: T } = {},
): Load<T> {
  let newestRequest: symbol | undefined

  const result: Load<T> & { data: T | undefined } = shallowReactive({
    data: options.known,
    state: options.known ? 'ready' : 'loading',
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
        // What is on the screen is better than a failed face in its place.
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
