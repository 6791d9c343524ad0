/*
 * Checks that `settled` gives the price of the current choice, whatever order the responses arrive
 * in. `slowServer` keeps each request open, and the tests answer or refuse them one by one.
 */
import { expect, test } from 'vitest'
import { nextTick, reactive } from 'vue'
import type { BookingPrice } from '@/types/booking'
import { useQuote } from './use-quote'

const priced = (total: string): BookingPrice => ({ total, beforeCoupons: total, details: [] })

/** Records the requests. The test decides when and how each one ends. */
function slowServer() {
  const calls: { days: number; answer: (price: string) => void; refuse: () => void }[] = []
  const ask = ({ days }: { days: number }) =>
    new Promise<BookingPrice>((resolve, reject) =>
      calls.push({ days, answer: (price) => resolve(priced(price)), refuse: () => reject(new Error('busy')) }),
    )
  return { calls, ask }
}

test('returns the price of the latest change, even if older responses arrive later', async () => {
  const form = reactive({ days: 1 })
  const { calls, ask } = slowServer()
  const quote = useQuote(() => ({ days: form.days }), ask)
  form.days = 2
  // Lets the watcher send the request for 2 days. Without this wait, both changes would be merged
  // into one request for 3 days.
  await nextTick()
  // Starts waiting while 2 days are being priced, yet gets the price for 3 days, since the wait
  // lasts until the newest request ends.
  const paid = quote.settled()
  form.days = 3
  await nextTick()

  calls.find(({ days }) => days === 3)!.answer('30.00')
  calls.find(({ days }) => days === 2)!.answer('20.00')
  calls[0]!.answer('10.00')
  expect((await paid)?.total).toBe('30.00')
  expect(quote.result?.total).toBe('30.00')
})

test('requests a failed price again before the user pays', async () => {
  const { calls, ask } = slowServer()
  const quote = useQuote(() => ({ days: 1 }), ask)
  calls[0]!.refuse()
  await expect.poll(() => quote.state).toBe('failed')
  // In the state 'failed', `settled` sends the request again before it first waits, so `calls[1]`
  // exists in the next line.
  const paid = quote.settled()
  calls[1]!.answer('10.00')
  expect((await paid)?.total).toBe('10.00')
})

test('stops waiting for a price once there is nothing to price', async () => {
  const form = reactive<{ address?: string }>({ address: '天平路' })
  const { ask } = slowServer()
  const quote = useQuote(() => (form.address ? { days: 1 } : undefined), ask)
  const paid = quote.settled()
  // The request is never answered. The watcher sets the state to 'none' and resumes the waiting
  // caller, which gets nothing.
  form.address = undefined
  expect(await paid).toBeUndefined()
})
