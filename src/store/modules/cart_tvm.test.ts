/*
 * Runs the cart store against a small imitation of the server. The mocked API reads the server's
 * cart from onServer and removes items from it, and the store's reload after a change brings both
 * sides together. Each test starts logged in, with three loaded items and none of them selected.
 * Timers are fake, so a delayed call doesn't run by itself.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { changeCart, getCart, getExpiredCartItems } from '@/api/cart'
import { endSession } from '@/common/session'
import { without } from '@/models/cart'
import { open } from '@/platform/pages'
import { modal } from '@/platform/ui'
import { CartBooking, type CartItem } from '@/types/cart'
import { useCartTvm } from './cart_tvm'
import { useStatistics } from './statistics'
import { useUser } from './user'

vi.mock('@/api/cart')
vi.mock('@/platform/ui')
// Only open is replaced, so the module's other exports stay real. It records its arguments, which
// the checkout tests read.
vi.mock(import('@/platform/pages'), async (original) => ({ ...(await original()), open: vi.fn(() => true) }))

/**
 * An empty sku_id leaves sku undefined. The booking's id is derived from both ids: item(1, 1) gets
 * 11, and item(2, '') gets 20, because Number('') is 0.
 */
const item = (goods_id: number, sku_id: number | '', sum: string, number = 1): CartItem => ({
  goods_id,
  sku_id,
  title: `服务${goods_id}`,
  image: '',
  sku: sku_id === '' ? undefined : { id: sku_id, difference: ['30分钟'] },
  number,
  sum,
  checked: false,
  petnum: 1,
  orderdata: {
    ...CartBooking.none(),
    id: goods_id * 10 + Number(sku_id),
    keydetails: '门锁密码 8842',
    remarks: '怕生',
  },
})

let onServer: CartItem[]

beforeEach(async () => {
  onServer = [item(1, 1, '58.10', 2), item(2, '', '99.00'), item(1, 2, '30.20')]
  vi.useFakeTimers()
  setActivePinia(createPinia())
  useUser().$patch({ isLogin: true, id: 7 })
  // Reads onServer at the time of the call, so a reload sees earlier deletions. Without the clone,
  // nested objects such as orderdata would be shared between the store and the server's cart.
  vi.mocked(getCart).mockImplementation(() => Promise.resolve(structuredClone(onServer)))
  vi.mocked(getExpiredCartItems).mockResolvedValue([])
  // The reset drops calls and rejections left by the previous test. Only del and follow alter
  // onServer; an update is confirmed, but the next reload still returns the old item.
  vi.mocked(changeCart)
    .mockReset()
    .mockImplementation((change) => {
      if (change.type === 'del' || change.type === 'follow') onServer = without(onServer, change.data)
      return Promise.resolve(change.type === 'follow' ? change.data.length : undefined)
    })
  await useCartTvm().login()
})

describe('the service cart', () => {
  it('groups items by service and sums up the selected ones', () => {
    const cart = useCartTvm()
    expect(cart.list.map(({ goods_id, products }) => [goods_id, products.length])).toEqual([
      [1, 2],
      [2, 1],
    ])
    // A sum already covers all days of its item, so it isn't multiplied by the number: 58.10 +
    // 99.00 + 30.20 = 187.30. The days are 2 + 1 + 1 = 4.
    cart.cartchoose()
    expect([cart.allchoose, cart.allsum, cart.allnum, cart.status]).toEqual([2, '187.30', 4, true])
    // The keys index counts within the group, so this is item(1, 2), the third one in the cart.
    // Its service is now only partly selected and no longer counts in allchoose.
    cart.choose({ index: 0, keys: 1 })
    expect([cart.allchoose, cart.allsum, cart.allnum, cart.status]).toEqual([1, '157.10', 3, false])
    cart.shopchoose(cart.list[0]!)
    expect(cart.status).toBe(true)
  })

  it('is reloaded after a change, and keeps the selection', async () => {
    const cart = useCartTvm()
    cart.choose({ index: 0, keys: 0 })
    await cart.update({ ...onServer[1]!, sum: '120.00' })
    expect(changeCart).toHaveBeenCalledWith(expect.objectContaining({ type: 'update' }))
    // The store first applies 120.00 itself. The old sum can only return through the reload, which
    // update doesn't await.
    await vi.waitFor(() => expect(cart.items[1]?.sum).toBe('99.00'))
    expect(cart.allsum).toBe('58.10')
  })

  it('stays unchanged if the server refuses a change', async () => {
    vi.mocked(changeCart).mockRejectedValue(new Error('refused'))
    const cart = useCartTvm()
    cart.cartchoose()
    // Everything is selected, so this del takes the route through empty.
    await expect(cart.del()).rejects.toThrow('refused')
    await expect(cart.add(item(3, '', '66.00'))).rejects.toThrow('refused')
    expect([cart.cartnum, cart.allsum]).toEqual([3, '187.30'])
  })

  it('shows a change whose response was lost', async () => {
    vi.mocked(changeCart).mockImplementation(() => {
      onServer = onServer.slice(1)
      return Promise.reject(new Error('lost'))
    })
    const cart = useCartTvm()
    cart.choose({ index: 0, keys: 0 })
    await expect(cart.del()).rejects.toThrow('lost')
    await vi.waitFor(() => expect(cart.cartnum).toBe(2))
  })

  it('deletes only the ordered items, even if the cart isn’t loaded', async () => {
    const cart = useCartTvm()
    const ordered = [item(1, 2, '30.20')]
    // With everything selected, a del without an argument would empty the cart. The given items
    // must take precedence.
    cart.cartchoose()
    await cart.del(ordered)
    expect(cart.items.map(({ sku_id }) => sku_id)).toEqual([1, ''])
    cart.$reset()
    await cart.del(ordered)
    expect(vi.mocked(changeCart).mock.calls).toEqual([
      [{ type: 'del', data: ordered }],
      [{ type: 'del', data: ordered }],
    ])
  })

  it('is emptied with one request if all items are deleted', async () => {
    const cart = useCartTvm()
    cart.cartchoose()
    await cart.del()
    expect(changeCart).toHaveBeenCalledWith({ type: 'empty' })
  })

  it('moves the selected items to the favourites and updates the counter', async () => {
    const cart = useCartTvm()
    cart.choose({ index: 1, keys: 0 })
    await cart.move()
    expect(cart.cartnum).toBe(2)
    expect(useStatistics().dynamic.collection).toBe(1)
  })

  it('refuses the checkout of a service whose time has passed', async () => {
    vi.mocked(getExpiredCartItems).mockResolvedValue([{ id: 11 }])
    const cart = useCartTvm()
    // The expired bookings were loaded before the mock changed, so they have to be loaded again.
    // Id 11 belongs to item(1, 1).
    await cart.login()
    cart.cartchoose()
    await cart.settlement()
    expect(modal).toHaveBeenCalledWith(
      expect.objectContaining({ content: '有1个服务预约服务时间已过期 请重新选择！', showCancel: false }),
    )
    expect(open).not.toHaveBeenCalled()
  })

  it('passes the selected items to the checkout, which finds their bookings with the door codes', async () => {
    const cart = useCartTvm()
    cart.choose({ index: 1, keys: 0 })
    await cart.settlement()
    const { cartLines: lines = [] } = vi.mocked(open).mock.lastCall?.[1] ?? {}
    // The exact comparison also proves that the booking, with its door code, isn't passed to the
    // page.
    expect(lines).toEqual([{ goods_id: 2, sku_id: '', number: 1, petnum: 1 }])

    const hasDoorCode = expect.objectContaining({ orderdata: expect.objectContaining({ keydetails: '门锁密码 8842' }) })
    expect(await cart.find(lines)).toEqual([hasDoorCode])
    // Now the store has no items, as after a restart on the checkout page, so find has to load the
    // cart first.
    cart.$reset()
    expect(await cart.find(lines)).toEqual([hasDoorCode])
  })

  it('ignores a response that arrives after the end of the session', async () => {
    const cart = useCartTvm()
    void cart.login()
    endSession()
    // Lets the pending promises settle. The three items from the setup must be gone, and the late
    // response must not bring them back.
    await vi.advanceTimersByTimeAsync(0)
    expect(cart.items).toEqual([])
  })
})
