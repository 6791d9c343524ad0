/*
 * Loads the chosen cart items for checkout, keeps a price for them and places the order. Loading
 * comes first: until it has filled `items` and the product list, `request` returns `undefined` and
 * there is nothing to quote or order. The quote, the payment and the reset on leaving all build
 * their data with `request`, so they agree on products, city and address.
 */
import { onBeforeUnmount, ref } from 'vue'
import { getCartQuote, openCheckout, orderCart } from '@/api/cart'
import { useEvent } from '@/common/events'
import { showFailure, unseen } from '@/common/request/failure'
import { useBookingAddress } from '@/components/booking/use-booking-address'
import { useSitterWishes } from '@/components/booking/use-sitter-wishes'
import { useAction } from '@/composables/use-action'
import { useFormErrors } from '@/composables/use-form-errors'
import { useLoad } from '@/composables/use-load'
import { useQuote } from '@/composables/use-quote'
import { placeOrder } from '@/helpers/cashier'
import { discountFields, noDiscounts } from '@/models/booking'
import { useSavedState } from '@/platform/pages'
import { useCartTvm } from '@/store/modules/cart_tvm'
import { useGetlocation } from '@/store/modules/getlocation'
import { useUsercard } from '@/store/modules/usercard'
import type { CartCheckoutLine, CartItem, CartOrderRequest } from '@/types/cart'

/** The checkout for items of the cart, with the address and the discounts that they share. */
export function useCartCheckout(lines: CartCheckoutLine[], agreed: () => Promise<boolean>) {
  const cards = useUsercard()
  const location = useGetlocation()
  const cityid = () => location.sitecity.cid ?? ''

  const { address, choose: chooseAddress, opener } = useBookingAddress()
  const { errors, refuse } = useFormErrors(() => ({ address: address.value }))
  const discounts = ref(noDiscounts())
  useSavedState('discounts', discounts)
  const { sitters, opener: wishes } = useSitterWishes()

  /** The items that this page shows. They are ordered even if the cart changes in another window. */
  let items: CartItem[] = []
  const checkout = useLoad(async () => {
    items = await useCartTvm().find(lines)
    const { orderData, addressData } = await openCheckout(items, cityid(), '加载中')
    // An address that is already chosen wins over the one from the server, so loading again
    // doesn't undo the user's choice.
    address.value ??= addressData
    return orderData
  })

  // The defaults are read at each call, so a call without arguments uses the current discounts and
  // sitters. The reset on leaving passes empty ones instead.
  function request(
    chosenDiscounts = discounts.value,
    { dispatch, notdispatch } = sitters.value,
  ): CartOrderRequest | undefined {
    const products = checkout.data?.lists.flatMap((group) => group.products)
    if (!products) return undefined
    // Groups are flattened into one list of products. One without a SKU is sent with `sku_id` 0.
    return {
      data: products.map(({ id, number, sku }) => ({ goods_id: id, number, sku_id: sku?.id ?? 0 })),
      // Without an address the prices of the city apply.
      address_id: address.value?.id ?? 0,
      cityid: cityid(),
      ...discountFields(chosenDiscounts, cards.yearcardObj),
      priorityuserid: dispatch,
      dispatchuserid: notdispatch,
    }
  }
  const quote = useQuote(
    () => request(),
    (orderRequest) => getCartQuote(items, orderRequest),
  )
  useEvent('orderrefused', quote.retry)

  // Tells the unmount hook below that the discounts now belong to an order and must not be reset.
  let isOrdered = false
  const [pay, isPaying] = useAction(() =>
    placeOrder({
      async prepare() {
        if (!(await agreed())) return undefined
        // A quote can do without an address, but an order can't, so it is checked only here.
        if (!address.value?.id) return void refuse('address', '请填写地址')
        // The request is built after the quote has settled, so it holds what is chosen at that
        // moment, not at the tap.
        await quote.settled()
        return request()
      },
      send: (order) => orderCart(items, order),
      cashier: '/pages/petservices/money/cart_pay',
      ordered() {
        // Set before the items are removed, and the removal isn't awaited: if it fails, the user
        // sees the failure, but the order stands.
        isOrdered = true
        useCartTvm().del(items).catch(showFailure)
      },
    }),
  )

  // The server remembers the discounts of the last quote. They are reset if the user leaves without an order.
  onBeforeUnmount(() => {
    // Without loaded products there is no quote to reset. While a payment is under way the reset
    // is skipped too, since it could take the discounts from the order being sent. Its failure
    // isn't shown, as the user has left.
    const requestWithoutDiscounts = request(noDiscounts(), { dispatch: '', notdispatch: '' })
    if (requestWithoutDiscounts && !isOrdered && !isPaying.value)
      void unseen(getCartQuote(items, requestWithoutDiscounts))
  })

  return {
    address,
    chooseAddress,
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
