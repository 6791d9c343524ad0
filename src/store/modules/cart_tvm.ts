import { defineStore } from 'pinia'
import { changeCart, getCart, getExpiredCartItems } from '@/api/cart'
import { bcadd, bcmul } from '@/common/decimal'
import { countExpired, daysOf, groupItems, isSameItem, sumOf, withAdded, withChanged, without } from '@/models/cart'
import { open } from '@/platform/pages'
import { modal } from '@/platform/ui'
import type { CartChange, CartCheckoutLine, CartGroup, CartItem, CartLine } from '@/types/cart'
import { unseen } from '@/common/request/failure'
import { registerUserData, withinSession, openLogin } from '@/common/session'
import { useStatistics } from './statistics'
import { useUser } from './user'

interface CartState {
  items: CartItem[]
  /** Whether the cart page is in its edit mode. */
  operate: boolean
  timeoutlist: { id: number }[]
}

/** Tells the user that the service is already in the cart. A second booking would replace the first one. */
export const showAlreadyInCart = () =>
  modal({ title: '提示', content: '服务已存在，请前往购物车编辑', showCancel: false, confirmColor: '#fec901' })

let reload: ReturnType<typeof setTimeout> | undefined
let changes = 0

/**
 * The service cart. The server stores the cart of a logged-in user: the app applies a change after the server has
 * confirmed it, and then reloads the cart. A guest's cart is only kept in memory.
 */
export const useCartTvm = defineStore('cart_tvm', {
  state: (): CartState => ({ items: [], operate: false, timeoutlist: [] }),
  getters: {
    list: ({ items }) => groupItems(items),
    ticked(): CartItem[] {
      return this.list.flatMap(({ products }) => products.filter(({ checked }) => checked))
    },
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
    /** Whether all items are selected. */
    status(): boolean {
      return this.items.length > 0 && this.ticked.length === this.items.length
    },
  },
  actions: {
    /** Loads the cart after a delay, because the stored session is restored first at the start of the app. */
    get() {
      this.operate = false
      clearTimeout(reload)
      reload = setTimeout(() => void this.refresh(), 1000)
    },

    /** Loads the user's cart. */
    async login() {
      if (!useUser().isLogin) return
      await Promise.all([this.getItems(), this.getCarServicedateIsLate()])
    },

    async getItems() {
      const changesBefore = changes
      const items = await withinSession(getCart())
      // The cart was changed meanwhile, which has already reloaded it.
      if (changesBefore !== changes) return
      // Keep the current selection.
      const isTicked = (item: CartItem) => this.ticked.some((ticked) => isSameItem(ticked, item))
      this.items = items.map((item) => ({ ...item, checked: isTicked(item) }))
    },

    /** Reloads the cart. Failures are ignored, because the old cart is still shown. */
    async refresh() {
      await unseen(this.login())
    },

    async getCarServicedateIsLate() {
      this.timeoutlist = await withinSession(getExpiredCartItems())
    },

    /** Returns the items with their bookings, for a page that only got their ids. */
    async find(lines: CartLine[]): Promise<CartItem[]> {
      const find = () => lines.flatMap((line) => this.items.find((item) => isSameItem(item, line)) ?? [])
      if (find().length < lines.length) await this.login()
      return find()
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
      const data = { ...item, checked: false }
      await this.storage({ type: 'add', data }, (items) => withAdded(items, data))
    },

    async update(item: Omit<CartItem, 'checked'>) {
      const data = { ...item, checked: false }
      await this.storage({ type: 'update', data }, (items) => withChanged(items, data))
      this.operate = false
    },

    /** Adds or removes one day of service. */
    async bcadd(item: CartItem, days: 1 | -1 = 1) {
      const number = item.number + days
      if (number < 1) return
      const sum = bcadd(item.sum, bcmul(item.price, days))
      const { goods_id, sku_id } = item
      await this.storage({ type: days === 1 ? 'bcadd' : 'bcsub', goods_id, sku_id, number, sum }, (items) =>
        withChanged(items, { ...item, number, sum }),
      )
    },
    bcsub(item: CartItem) {
      return this.bcadd(item, -1)
    },

    /** Moves the selected items to the favourites. */
    async move() {
      if (!useUser().isLogin) return void openLogin()
      const moved = this.ticked
      const collection = await this.storage({ type: 'follow', data: moved }, (items) => without(items, moved))
      useStatistics().add('dynamic', { collection })
    },

    /** Deletes the selected items, or the given ones after an order. */
    async del(ordered?: CartItem[]) {
      if (!ordered && this.status) return this.empty()
      const data = ordered ?? this.ticked
      await this.storage({ type: 'del', data }, (items) => without(items, data))
    },
    async empty() {
      await this.storage({ type: 'empty' }, () => [])
      this.operate = false
    },

    /** Applies a change on the server, then in the app. If the server refuses it, the cart stays unchanged. */
    async storage(change: CartChange, apply: (items: CartItem[]) => CartItem[]): Promise<number | undefined> {
      const { isLogin } = useUser()
      try {
        const response = isLogin ? await withinSession(changeCart(change)) : undefined
        changes++
        this.items = apply(this.items)
        return response
      } finally {
        // The server may have applied the change even if its response was lost.
        void this.refresh()
      }
    },

    /** Opens the checkout with the selected items. */
    async settlement() {
      const expired = countExpired(this.ticked, this.timeoutlist)
      if (expired) {
        await modal({ title: '提示', content: `有${expired}个服务预约服务时间已过期 请重新选择！`, showCancel: false })
        return
      }
      if (!useUser().isLogin) return void openLogin()
      const lines = this.ticked.map(({ goods_id, sku_id, number, petnum }): CartCheckoutLine => ({
        goods_id,
        sku_id,
        number,
        petnum,
      }))
      open('/pages/petservices/servicesorder/cart_addorder?type=cart', { cartLines: lines })
    },

    clear() {
      clearTimeout(reload)
      this.$reset()
    },
  },
})

registerUserData({ begin: () => useCartTvm().refresh(), end: () => useCartTvm().clear() })
