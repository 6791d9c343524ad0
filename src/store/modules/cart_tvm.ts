import { defineStore } from 'pinia'
import { changeCart, getCart, getExpiredCartItems } from '@/api/cart'
import { bcadd, bcsub } from '@/common/number'
import { checkoutLine, countExpired, daysOf, groupItems, isSameItem, sumOf } from '@/models/cart'
import { address, open } from '@/platform/pages'
import { modal } from '@/platform/ui'
import type { CartChange, CartCheckoutLine, CartGroup, CartItem } from '@/types/cart'
import { useStatistics } from './statistics'
import { useUser } from './user'

interface CartState {
  items: CartItem[]
  /** The cart page is in its manage mode. */
  operate: boolean
  timeoutlist: { id: number }[]
  /** The lines of the running checkout with all that was booked. They are in memory only, since they hold door codes. */
  checkout: CartCheckoutLine[]
}

let reload: ReturnType<typeof setTimeout> | undefined

/**
 * The service cart. For a logged-in user the server holds it: each change is sent there and the cart
 * is loaded again. A guest's cart lives as long as the app runs.
 */
export const useCartTvm = defineStore('cart_tvm', {
  state: (): CartState => ({ items: [], operate: false, timeoutlist: [], checkout: [] }),
  getters: {
    list: ({ items }) => groupItems(items),
    ticked: ({ items }) => items.filter(({ checked }) => checked),
    cartnum: ({ items }) => items.length,
    allchoose(): number {
      return this.list.filter(({ check }) => check).length
    },
    allsum(): string {
      return sumOf(this.ticked)
    },
    allnum(): number {
      return daysOf(this.ticked)
    },
    /** Everything is ticked. */
    status(): boolean {
      return this.items.length > 0 && this.ticked.length === this.items.length
    },
  },
  actions: {
    /** Loads the cart again a moment later, when the start or a change has settled. */
    get() {
      clearTimeout(reload)
      reload = setTimeout(() => void this.login(), 1000)
    },

    async login() {
      const user = useUser()
      const { id } = user
      if (!user.isLogin) return
      const items = await getCart()
      if (user.id !== id || !Array.isArray(items)) return
      // What the user has ticked meanwhile stays ticked.
      const isTicked = (item: CartItem) => this.ticked.some((known) => isSameItem(known, item))
      this.items = items.map((item) => ({ ...item, checked: isTicked(item) }))
      await this.getCarServicedateIsLate()
    },

    async getCarServicedateIsLate() {
      const expired = await getExpiredCartItems()
      this.timeoutlist = Array.isArray(expired) ? expired : []
    },

    tick(items: CartItem[], checked: boolean) {
      for (const item of items) item.checked = checked
    },
    choose({ index, keys }: { index: number; keys: number }) {
      const item = this.list[index]?.products[keys]
      if (item) item.checked = !item.checked
    },
    shopchoose({ products, check }: CartGroup) {
      this.tick(products, !check)
    },
    cartchoose() {
      this.tick(this.items, !this.status)
    },

    async add(item: Omit<CartItem, 'checked'>) {
      // Another specification of a ticked service: the group is chosen anew.
      this.tick(
        this.items.filter(({ goods_id }) => goods_id === item.goods_id),
        false,
      )
      const added = { ...item, checked: false }
      this.items = [...this.items.filter((known) => !isSameItem(known, item)), added]
      await this.send({ type: 'add', data: added })
    },

    async update(item: Omit<CartItem, 'checked'>) {
      const data = { ...item, checked: false }
      this.items = this.items.map((known) => (isSameItem(known, item) ? data : known))
      await this.send({ type: 'update', data })
    },

    /** One day more, or one less. */
    async bcadd(item: CartItem, days: 1 | -1 = 1) {
      if (item.number + days < 1) return
      item.number += days
      item.sum = (days === 1 ? bcadd : bcsub)(item.sum, item.price ?? 0)
      const { goods_id, sku_id, number, sum } = item
      await this.send({ type: days === 1 ? 'bcadd' : 'bcsub', goods_id, sku_id, number, sum })
    },
    bcsub(item: CartItem) {
      return this.bcadd(item, -1)
    },

    /** Moves the ticked items to the favourites. */
    async move() {
      if (!useUser().isLogin) return void open('/pages/user/auth/auth')
      const moved = this.ticked
      this.remove(moved)
      const added = await this.send({ type: 'follow', data: moved })
      useStatistics().add('dynamic', { collection: Number(added) || 0 })
    },

    /** Deletes the ticked items, or the lines that were just ordered. */
    async del(ordered?: Pick<CartItem, 'goods_id' | 'sku_id'>[]) {
      const lines = ordered ?? this.ticked
      const deleted = this.items.filter((item) => lines.some((line) => isSameItem(line, item)))
      if (ordered) this.checkout = []
      if (deleted.length === this.items.length) return this.empty()
      this.remove(deleted)
      await this.send({ type: 'del', data: deleted })
    },
    remove(items: CartItem[]) {
      this.items = this.items.filter((item) => !items.includes(item))
      this.tick(this.items, false)
    },
    async empty() {
      this.items = []
      this.operate = false
      await this.send({ type: 'empty' })
    },

    /** Tells the server of a change. What it refuses is as it was once the cart is loaded again. */
    async send(change: CartChange): Promise<unknown> {
      if (!useUser().isLogin) return
      try {
        return await changeCart(change)
      } finally {
        this.get()
      }
    },

    /** Leads the ticked items to the checkout. */
    async settlement() {
      const lines = this.ticked.map(checkoutLine)
      const expired = countExpired(lines, this.timeoutlist)
      if (expired) {
        await modal({ title: '提示', content: `有${expired}个服务预约服务时间已过期 请重新选择！`, showCancel: false })
        return
      }
      if (!useUser().isLogin) return void open('/pages/user/auth/auth')
      this.checkout = lines
      const data = lines.map((line) => ({ ...line, orderdata: { ...line.orderdata, keydetails: undefined } }))
      open(address('/pages/petservices/servicesorder/cart_addorder', { type: 'cart', data }))
    },

    clear() {
      clearTimeout(reload)
      this.$reset()
    },
  },
})
