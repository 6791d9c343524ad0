import { shallowReactive } from 'vue'
import { failureMessage, needsLogin } from '@/common/request/failure'
import { toast } from '@/platform/ui'

export interface Load<T> {
  data: T | undefined
  state: 'loading' | 'failed' | 'ready'
  /** Why it failed. */
  error: string
  needsLogin: boolean
  /** Loads again; what is there stays until the answer. */
  reload: () => Promise<void>
}

/** Loads what a page shows, at once. The newest request wins. */
export function useLoad<T>(load: () => Promise<T>): Load<T> {
  let newest: symbol | undefined

  const result: Load<T> = shallowReactive({
    data: undefined,
    state: 'loading',
    error: '',
    needsLogin: false,
    reload: async () => {
      const request = (newest = Symbol())
      if (result.state === 'failed') result.state = 'loading'
      try {
        const data = await load()
        if (newest !== request) return
        result.data = data
        result.state = 'ready'
      } catch (error) {
        if (newest !== request) return
        result.error = failureMessage(error)
        result.needsLogin = needsLogin(error)
        // What is on the screen is better than a failed face in its place.
        if (result.state === 'ready') void toast(result.error)
        else result.state = 'failed'
      }
    },
  })
  void result.reload()
  return result
}
