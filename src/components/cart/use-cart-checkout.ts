import { onBeforeUnmount, ref } from 'vue'
import { getCartQuote, openCheckout, orderCart } from '@/api/cart'
import { useEvent } from '@/common/events'
import { tell, unseen } from '@/common/request/failure'
import { findSaved } from '@/components/address/use-saved-address'
import { useBookingAddress, useCityQuote, useServedCity } from '@/components/booking/use-booking-address'
import { useSitterWishes } from '@/components/booking/use-sitter-wishes'
import { useAction } from '@/components/use-action'
import { useFormErrors } from '@/components/use-form-errors'
import { useLoad } from '@/components/use-load'
import { placeOrder } from '@/helpers/cashier'
import { addressLine } from '@/models/address'
import { discountFields, noDiscounts } from '@/models/booking'
import { back, useKept, usePage } from '@/platform/pages'
import { modal } from '@/platform/ui'
import { useCartTvm } from '@/store/modules/cart_tvm'
import { useUsercard } from '@/store/modules/usercard'
import type { CartCheckoutLine, CartItem, CartOrderRequest } from '@/types/cart'

/** Where the items are to be served: the addresses that were chosen with them, as they stand in the book by now. */
function findPlaces(items: CartItem[]) {
  const ids = new Set(items.map(({ orderdata }) => orderdata.order.address_id).filter(Boolean))
  return Promise.all(
    [...ids].map(async (id) => ({
      address: await findSaved(id),
      titles: items.filter(({ orderdata }) => orderdata.order.address_id === id).map(({ title }) => title),
    })),
  )
}

/** Items of the cart on their way to the cashier, with what is chosen for all of them. */
export function useCartCheckout(lines: CartCheckoutLine[], agreed: () => Promise<boolean>) {
  const cards = useUsercard()
  const { isOnTop } = usePage()

  const where = useBookingAddress()
  const { address, hasBook, choose: chooseAddress, opener } = where
  const cityid = useServedCity(where)
  const { errors, refuse } = useFormErrors(() => ({ address: address.value }))
  const discounts = ref(noDiscounts())
  useKept('discounts', discounts)
  const { sitters, opener: wishes } = useSitterWishes(cityid)

  /** What is ordered is what this page shows, whatever becomes of the cart in another window. */
  let items: CartItem[] = []
  const checkout = useLoad(async () => {
    items = await useCartTvm().find(lines)
    const places = address.value ? [] : await findPlaces(items)
    if (places.length === 1) address.value = places[0]!.address
    const { orderData, addressData } = await openCheckout(items, cityid(), '加载中')
    hasBook.value ||= Boolean(addressData?.id)
    if (!places.length && addressData?.id) address.value ??= addressData
    // After a reload the address book may lie over this page.
    if (places.length && !address.value && isOnTop()) void askWhere(places)
    return orderData
  })

  /** All sitters of a checkout come to one address. */
  async function askWhere(places: Awaited<ReturnType<typeof findPlaces>>) {
    const lines = places.map(
      ({ address, titles }) =>
        `${titles.join('、')}：${address ? addressLine(address) + address.buildingnumber : '原地址已删除'}`,
    )
    if (places.length > 1) lines.push('一次结算只能上门一个地址。要去不同地址，请返回购物车分开结算')
    const isChoosing = await modal({
      title: '请选择上门地址',
      content: lines.join('\n\n'),
      cancelText: '返回购物车',
      confirmText: '选择地址',
    })
    if (isChoosing) chooseAddress()
    else if (isChoosing === false) back()
  }

  function request(
    chosenDiscounts = discounts.value,
    { dispatch, notdispatch } = sitters.value,
  ): CartOrderRequest | undefined {
    const products = checkout.data?.lists.flatMap((group) => group.products)
    if (!products) return undefined
    return {
      data: products.map(({ id, number, sku }) => ({ goods_id: id, number, sku_id: sku?.id ?? 0 })),
      // Without an address the city's prices count.
      address_id: address.value?.id ?? 0,
      cityid: cityid(),
      ...discountFields(chosenDiscounts, cards.yearcardObj),
      priorityuserid: dispatch,
      dispatchuserid: notdispatch,
    }
  }
  const quote = useCityQuote(
    cityid,
    () => request(),
    (asked) => getCartQuote(items, asked),
  )
  useEvent('orderrefused', quote.retry)

  let isOrdered = false
  const [pay, isPaying] = useAction(() =>
    placeOrder({
      async prepare() {
        if (!(await agreed())) return undefined
        if (!address.value?.id) return void refuse('address', '请填写地址')
        await quote.settled()
        return request()
      },
      send: (order) => orderCart(items, order),
      cashier: '/pages/petservices/money/cart_pay',
      ordered() {
        isOrdered = true
        useCartTvm().del(items).catch(tell)
      },
    }),
  )

  // The server keeps what was chosen last: who leaves without an order gives it back.
  onBeforeUnmount(() => {
    const without = request(noDiscounts(), { dispatch: '', notdispatch: '' })
    if (without && !isOrdered && !isPaying.value) void unseen(getCartQuote(items, without))
  })

  return {
    address,
    chooseAddress,
    cityid,
    errors,
    discounts,
    sitters,
    checkout,
    quote,
    pay,
    isPaying,
    opener: { ...opener, ...wishes },
  }
}
