import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { changeCart, getCart, getExpiredCartItems } from '@/api/cart'
import { open } from '@/platform/pages'
import { modal } from '@/platform/ui'
import type { CartItem } from '@/types/cart'
import { useCartTvm } from './cart_tvm'
import { useStatistics } from './statistics'
import { useUser } from './user'

vi.mock('@/api/cart')
vi.mock('@/platform/ui')
vi.mock(import('@/platform/pages'), async (original) => ({ ...(await original()), open: vi.fn(() => true) }))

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
  orderdata: { id: goods_id * 10 + Number(sku_id), keydetails: '门锁密码 8842', remarks: '怕生' },
})

const onServer = [item(1, 1, '58.10', 2), item(2, '', '99.00'), item(1, 2, '30.20')]

beforeEach(async () => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
  useUser().$patch({ isLogin: true, id: 7 })
  vi.mocked(getCart).mockReset().mockResolvedValue(structuredClone(onServer))
  vi.mocked(getExpiredCartItems).mockResolvedValue([])
  vi.mocked(changeCart).mockReset().mockResolvedValue(null)
  await useCartTvm().login()
})

describe('the service cart', () => {
  it('groups its items by service and adds up what is ticked', () => {
    const cart = useCartTvm()
    expect(cart.list.map(({ goods_id, products }) => [goods_id, products.length])).toEqual([
      [1, 2],
      [2, 1],
    ])
    cart.cartchoose()
    expect([cart.allchoose, cart.allsum, cart.allnum, cart.status]).toEqual([2, '187.30', 4, true])
    cart.choose({ index: 0, keys: 1 })
    expect([cart.allchoose, cart.allsum, cart.allnum, cart.status]).toEqual([1, '157.10', 3, false])
    cart.shopchoose(cart.list[0]!)
    expect(cart.status).toBe(true)
  })

  it('is loaded again after a change, and keeps what the user ticked meanwhile', async () => {
    const cart = useCartTvm()
    await cart.update({ ...onServer[1]!, sum: '120.00' })
    expect(changeCart).toHaveBeenCalledWith(expect.objectContaining({ type: 'update' }))
    cart.choose({ index: 0, keys: 0 })
    await vi.advanceTimersByTimeAsync(1000)
    expect(getCart).toHaveBeenCalledTimes(2)
    expect(cart.allsum).toBe('58.10')
  })

  it('deletes the lines that were ordered, whatever is ticked by then', async () => {
    const cart = useCartTvm()
    cart.choose({ index: 1, keys: 0 })
    await cart.del([{ goods_id: 1, sku_id: 2 }])
    expect(cart.items.map(({ sku_id }) => sku_id)).toEqual([1, ''])
    expect(changeCart).toHaveBeenCalledWith({ type: 'del', data: [expect.objectContaining({ sku_id: 2 })] })
  })

  it('is emptied in one go when everything is deleted', async () => {
    const cart = useCartTvm()
    cart.cartchoose()
    await cart.del()
    expect(changeCart).toHaveBeenCalledWith({ type: 'empty' })
  })

  it('moves the ticked items to the favourites and counts them', async () => {
    vi.mocked(changeCart).mockResolvedValue(1)
    const cart = useCartTvm()
    cart.choose({ index: 1, keys: 0 })
    await cart.move()
    expect(cart.cartnum).toBe(2)
    expect(useStatistics().dynamic.collection).toBe(1)
  })

  it('stops a checkout with a service whose time has passed', async () => {
    vi.mocked(getExpiredCartItems).mockResolvedValue([{ id: 11 }])
    const cart = useCartTvm()
    await cart.login()
    cart.cartchoose()
    await cart.settlement()
    expect(modal).toHaveBeenCalledWith(
      expect.objectContaining({ content: '有1个服务预约服务时间已过期 请重新选择！', showCancel: false }),
    )
    expect(open).not.toHaveBeenCalled()
  })

  it('keeps door codes out of the address of the checkout', async () => {
    const cart = useCartTvm()
    cart.choose({ index: 1, keys: 0 })
    await cart.settlement()
    const url = decodeURIComponent(vi.mocked(open).mock.lastCall?.[0] ?? '')
    expect(url).toContain('怕生')
    expect(url).not.toContain('8842')
    expect(cart.checkout[0]?.orderdata.keydetails).toContain('8842')
  })

  it('drops an answer that comes after the user has changed', async () => {
    const cart = useCartTvm()
    const late = cart.login()
    cart.clear()
    useUser().$patch({ id: 8 })
    await late
    expect(cart.items).toEqual([])
  })
})
