/*
 * Checks the limit at which the balance is preselected: an equal amount is enough, one cent less
 * isn't, and zero covers a price of zero.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { useUser } from '@/store/modules/user'
import { usePayMethods } from './use-pay-methods'

it.each([
  ['60.00', '60.00', true],
  ['60.01', '60.00', false],
  ['0.00', '0.00', true],
])('preselects the balance for %s with a balance of %s: %s', (price, money, canPay) => {
  // A new store for each case keeps the balances apart.
  setActivePinia(createPinia())
  useUser().$patch({ money })
  expect(usePayMethods({ price: () => price }).chosen?.type === 'balance').toBe(canPay)
})
