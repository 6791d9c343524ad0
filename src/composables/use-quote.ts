import { shallowReactive, watch } from 'vue'
import { failureMessage } from '@/common/request/failure'
import type { BookingPrice } from '@/types/booking'

export interface Quote<Answer = BookingPrice> {
  /** An old price stays until the new one is there; only that of 'ready' is the price of what is chosen. */
  readonly answer: Answer | undefined
  readonly state: 'none' | 'asking' | 'failed' | 'ready'
  /** Why it failed. */
  readonly error: string
  retry: () => void
  /** Waits for the price of what is chosen now; nothing when there is no question any more. */
  settled: () => Promise<Answer | undefined>
}

/**
 * The server's price of what the user has chosen, asked for anew with every change of it. `read` gives the question,
 * or nothing while there is none. The newest one wins.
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
