import { shallowReactive, watch } from 'vue'
import { failureMessage } from '@/common/request/failure'
import type { BookingPrice } from '@/types/booking'

export interface Quote<Answer = BookingPrice> {
  /** The old price stays while a new one loads. Only in the state 'ready' does it belong to the current choice. */
  readonly answer: Answer | undefined
  readonly state: 'none' | 'asking' | 'failed' | 'ready'
  /** Why the request failed. */
  readonly error: string
  retry: () => void
  /** Waits for the price of the current choice. Returns nothing once there is nothing to price. */
  settled: () => Promise<Answer | undefined>
}

/**
 * Requests the price of the user's choice, and requests it again after every change. `read` returns the request, or
 * nothing while there is nothing to price. The newest request wins.
 */
export function useQuote<Request extends object, Answer = BookingPrice>(
  read: () => Request | undefined,
  ask: (request: Request) => Promise<Answer>,
): Quote<Answer> {
  let newestQuestion: symbol | undefined
  let failure: unknown
  const waitingCallers: (() => void)[] = []

  const goOn = () => waitingCallers.splice(0).forEach((resolve) => resolve())

  async function price(request: Request) {
    const question = (newestQuestion = Symbol())
    quote.state = 'asking'
    try {
      const answer = await ask(request)
      if (newestQuestion !== question) return
      quote.answer = answer
      quote.state = 'ready'
    } catch (error) {
      if (newestQuestion !== question) return
      failure = error
      quote.error = failureMessage(error)
      quote.state = 'failed'
    }
    goOn()
  }

  const quote = shallowReactive({
    answer: undefined as Answer | undefined,
    state: 'none' as Quote['state'],
    error: '',
    retry() {
      const request = read()
      newestQuestion = undefined
      if (request) return void price(request)
      quote.state = 'none'
      goOn()
    },
    async settled() {
      if (quote.state === 'failed') quote.retry()
      while (quote.state === 'asking') await new Promise<void>((resolve) => waitingCallers.push(resolve))
      if (quote.state === 'failed') throw failure
      return quote.state === 'ready' ? quote.answer : undefined
    },
  })

  watch(() => JSON.stringify(read()), quote.retry, { immediate: true })
  return quote
}
