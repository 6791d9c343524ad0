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
  /** The cart page is in its manage mode. */
  operate: boolean
  timeoutlist: { id: number }[]
}

/** Another booking of the same service would take the place of the one in the cart. */
export const tellInCart = () =>
  modal({ title: '提示', content: '服务已存在，请前往购物车编辑', showCancel: false, confirmColor: '#fec901' })

let reload: ReturnType<typeof setTimeout> | undefined
let changes = 0

/**
 * The service cart. For a logged-in user the server holds it: a change counts once the server has
 * taken it, and the cart is then loaded again. A guest's cart lives as long as the app runs.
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
    /** Everything is ticked. */
    status(): boolean {
      return this.items.length > 0 && this.ticked.length === this.items.length
    },
  },
  actions: {
    /** Loads the cart a moment later: at the start the stored session comes back first. */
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
      const known = changes
      const items = await withinSession(getCart())
      // A change was made meanwhile, and has loaded the cart anew.
      if (known !== changes) return
      // Items that the user has ticked meanwhile stay ticked.
      const isTicked = (item: CartItem) => this.ticked.some((ticked) => isSameItem(ticked, item))
      this.items = items.map((item) => ({ ...item, checked: isTicked(item) }))
    },

    /** Loads the cart again. If that fails, the one on the screen is good enough. */
    async refresh() {
      await unseen(this.login())
    },

    async getCarServicedateIsLate() {
      this.timeoutlist = await withinSession(getExpiredCartItems())
    },

    /** The items with all that was booked, for a page whose address names them: door codes never stand there. */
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

    /** Books the item for one day more, or one less. */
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

    /** Moves the ticked items to the favourites. */
    async move() {
      if (!useUser().isLogin) return void openLogin()
      const moved = this.ticked
      const collection = await this.storage({ type: 'follow', data: moved }, (items) => without(items, moved))
      useStatistics().add('dynamic', { collection })
    },

    /** Deletes the ticked items, or those that were just ordered. */
    async del(ordered?: CartItem[]) {
      if (!ordered && this.status) return this.empty()
      const data = ordered ?? this.ticked
      await this.storage({ type: 'del', data }, (items) => without(items, data))
    },
    async empty() {
      await this.storage({ type: 'empty' }, () => [])
      this.operate = false
    },

    /** Makes one change, on the server first. If that refuses, the cart stays as it was. */
    async storage(change: CartChange, apply: (items: CartItem[]) => CartItem[]): Promise<number | undefined> {
      const { isLogin } = useUser()
      try {
        const answer = isLogin ? await withinSession(changeCart(change)) : undefined
        changes++
        this.items = apply(this.items)
        return answer
      } finally {
        // The server may have made the change though its answer was lost.
        void this.refresh()
      }
    },

    /** Leads the ticked items to the checkout. */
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
