import { shallowReactive, watch } from 'vue'
import { failureMessage } from '@/common/request/failure'
import type { BookingPrice } from '@/types/booking'

export interface Quote<Result = BookingPrice> {
  /** The old price stays while a new one loads. Only in the state 'ready' does it belong to the current choice. */
  readonly result: Result | undefined
  readonly state: 'none' | 'asking' | 'failed' | 'ready'
  /** Why the request failed. */
  readonly error: string
  retry: () => void
  /** Waits for the price of the current choice. Returns nothing once there is nothing to price. */
  settled: () => Promise<Result | undefined>
}

/**
 * Requests the price of the user's choice, and requests it again after every change. `getRequest` returns the request,
 * or nothing while there is nothing to price. The newest request wins.
 */
export function useQuote<Request extends object, Result = BookingPrice>(
  getRequest: () => Request | undefined,
  send: (request: Request) => Promise<Result>,
): Quote<Result> {
  let newestRequest: symbol | undefined
  let failure: unknown
  const waitingCallers: (() => void)[] = []

  const resumeCallers = () => waitingCallers.splice(0).forEach((resolve) => resolve())

  async function price(request: Request) {
    const id = (newestRequest = Symbol())
    quote.state = 'asking'
    try {
      const result = await send(request)
      if (newestRequest !== id) return
      quote.result = result
      quote.state = 'ready'
    } catch (error) {
      if (newestRequest !== id) return
      failure = error
      quote.error = failureMessage(error)
      quote.state = 'failed'
    }
    resumeCallers()
  }

  const quote = shallowReactive({
    result: undefined as Result | undefined,
    state: 'none' as Quote['state'],
    error: '',
    retry() {
      const request = getRequest()
      newestRequest = undefined
      if (request) return void price(request)
      quote.state = 'none'
      resumeCallers()
    },
    async settled() {
      if (quote.state === 'failed') quote.retry()
      while (quote.state === 'asking') await new Promise<void>((resolve) => waitingCallers.push(resolve))
      if (quote.state === 'failed') throw failure
      return quote.state === 'ready' ? quote.result : undefined
    },
  })

  watch(() => JSON.stringify(getRequest()), quote.retry, { immediate: true })
  return quote
}
