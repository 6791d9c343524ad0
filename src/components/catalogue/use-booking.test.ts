/*
 * Starts booking steps on a minimal service and checks which page each leads to. `book` builds a
 * fresh specification and booking, starts one step and returns the path given to the mocked
 * `open`, without its query, or undefined if nothing was opened. The stored token and the cart
 * store decide whether a step is diverted or stopped.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { open } from '@/platform/pages'
import { storage } from '@/platform/storage'
import { modal } from '@/platform/ui'
import { useCartTvm } from '@/store/modules/cart_tvm'
import type { ServiceGoods } from '@/types/catalogue-goods'
import { useBooking, type BookingStep } from './use-booking'
import { useSpecification } from './use-specification'

vi.mock('@/api/cards')
vi.mock('@/platform/ui')
// Only `open` is replaced, since `useBooking` needs the real `address` to build the paths compared
// here.
vi.mock(import('@/platform/pages'), async (original) => ({ ...(await original()), open: vi.fn() }))

beforeEach(() => {
  setActivePinia(createPinia())
  storage.set('accessToken', 'token')
  // `book` reads the last call, so one left from an earlier test would pass for a page opened in
  // this one.
  vi.mocked(open).mockReset()
  vi.mocked(modal).mockReset()
})

/**
 * With `spec_type` 0, `start` goes straight to the step instead of opening the panel of variants.
 */
const goods = { id: 7, spec_type: 0, goods_price_min: '58.00', spu: [], sku: [] } as unknown as ServiceGoods

function book(step: BookingStep, kind: Partial<ServiceGoods> = {}, isSitters = false) {
  const service = { ...goods, ...kind }
  useBooking(service, useSpecification(service, { isSitters }), { isSitters }).start(step)
  return vi.mocked(open).mock.lastCall?.[0].split('?')[0]
}

it.each<[page: string, step: BookingStep, kind?: Partial<ServiceGoods>]>([
  ['servicesorder/addorder', 'placeOrder'],
  ['servicesorder/transport_addorder', 'placeOrder', { istow: 1 }],
  ['servicesorder/additional', 'placeOrder', { additionalservices: 1 }],
  ['product/addcart', 'addToCart'],
  ['product/check_hall', 'hall', { istow: 1, spec_type: 1 }],
])('opens %s', (page, step, kind) => {
  expect(book(step, kind)).toBe(`/pages/petservices/${page}`)
})

it('asks guests to log in, except to put a sitter’s own service into the cart', () => {
  storage.remove('accessToken')
  expect(book('addToCart')).toBe('/pages/user/auth/auth')
  expect(book('addToCart', {}, true)).toBe('/pages/petservices/product/addcart')
  expect(book('placeOrder', {}, true)).toBe('/pages/user/auth/auth')
})

it('doesn’t put the same service into the cart twice', () => {
  // For `spec_type` 0 only the goods id is compared, so 7 matches whatever the `sku_id`.
  useCartTvm().$patch({ items: [{ goods_id: 7, sku_id: 0 }] })
  expect(book('addToCart')).toBeUndefined()
  expect(modal).toHaveBeenCalledWith(expect.objectContaining({ content: '服务已存在，请前往购物车编辑' }))
})
