/*
 * Turns drafts of shop goods into one order, split by shop. The preview from the server supplies
 * the shops, a proposed address and the token; choices holds the user's message and coupon for
 * each shop and is matched to the shops by position. Totals follow from both. Submitting checks
 * the lines and the address, sends the order through placeOrder and then adjusts the counters. A
 * refused order reloads the preview without losing the choices.
 */
import { computed, ref, type Ref } from 'vue'
import { addGroupOrder, previewGroupOrder } from '@/api/groups'
import { useEvent } from '@/common/events'
import { bcsum } from '@/common/decimal'
import { isRefused, showFailure } from '@/common/request/failure'
import { useBookingAddress, useProposedAddress } from '@/components/booking/use-booking-address'
import { useAction } from '@/composables/use-action'
import { useFormErrors } from '@/composables/use-form-errors'
import { useLoad } from '@/composables/use-load'
import { placeOrder } from '@/helpers/cashier'
import { shopTotal } from '@/models/coupon'
import { useSavedState } from '@/platform/pages'
import { toast } from '@/platform/ui'
import { useStatistics } from '@/store/modules/statistics'
import type { ShopCoupon } from '@/types/coupon'
import type { GroupOrderDraft, GroupOrderSubmission, GroupPreviewShop } from '@/types/groups'

/** The user's message to a shop, and the coupon for its goods. */
export interface ShopChoice {
  remarks: string
  coupon?: ShopCoupon
}

/**
 * Builds the part of the request for one shop. The id 0 stands for no ladder tier or no coupon.
 */
const shopRequest = ({ shop_id, products }: GroupPreviewShop, { remarks, coupon }: ShopChoice) => ({
  shop_id,
  remarks,
  products: products.map(({ id, number, sku, freight_id, ladder, groupType, groups_id }) => ({
    goods_id: id,
    number,
    sku_id: sku.id,
    freight_id,
    ladder_id: ladder?.id ?? 0,
    groupType,
    groups_id,
  })),
  coupon_id: coupon?.id ?? 0,
})

/** The checkout of shop goods, up to the payment page. */
export function useGroupCheckout(drafts: GroupOrderDraft[]) {
  const { address, choose: chooseAddress, opener } = useBookingAddress()
  const propose = useProposedAddress({ address, choose: chooseAddress })
  const { errors, refuse } = useFormErrors(() => ({ address: address.value }))

  /** The choices for each shop, in the order of the shops. */
  const choices: Ref<ShopChoice[]> = ref([])
  useSavedState('choices', choices)

  async function load() {
    const preview = await previewGroupOrder(drafts)
    // Keeps what was entered before a reload and adds an empty choice for each position without
    // one. With one saved choice and two shops, the first keeps its message and the second starts
    // with an empty one.
    choices.value = preview.orderData.lists.map((_, at) => choices.value[at] ?? { remarks: '' })
    propose(preview.addressData)
    return preview
  }
  const preview = useLoad(load)

  /** Reloads the preview, since the last piece or the last place in the team may be gone. */
  useEvent('orderrefused', () => {
    if (preview.state !== 'ready') return
    // Runs load() directly and hands over its result. A refusal replaces the preview with the
    // failure, while another failure, such as a lost connection, is just shown and leaves the
    // preview usable.
    load().then(preview.set, (failure) => (isRefused(failure) ? preview.fail(failure) : showFailure(failure)))
  })

  // Whether the last failed attempt may still have reached the server. After a timeout this is
  // true; if the retry is then refused, the preview fails, so the user can't go on ordering with
  // it.
  let mayBeOrdered = false
  const send = (submission: GroupOrderSubmission) =>
    addGroupOrder(submission).catch((failure: unknown) => {
      // The last attempt got no response and may have created the order. A new token would create another one.
      if (mayBeOrdered && isRefused(failure)) preview.fail(failure)
      // Set after the check above, which needs the value from the previous attempt.
      mayBeOrdered = !isRefused(failure)
      throw failure
    })

  const shops = computed(() => preview.data?.orderData.lists ?? [])
  const totals = computed(() =>
    shops.value.map(({ order_price, freight_price_bak }, at) =>
      shopTotal(order_price, freight_price_bak, choices.value[at]?.coupon),
    ),
  )
  const total = computed(() => bcsum(totals.value.map(({ total }) => total)))

  const [submit, isSending] = useAction(async () => {
    // Both numbers are taken before sending, because a reload of the preview during the request
    // could change them.
    const usedCoupons = choices.value.filter(({ coupon }) => coupon).length
    const lines = shops.value.flatMap(({ products }) => products).length
    const isOrdered = await placeOrder<GroupOrderSubmission>({
      async prepare() {
        if (!lines) {
          toast('订单异常')
          return
        }
        if (!address.value?.id) return void refuse('address', '请填写地址')
        const lists = shops.value.map((shop, at) => shopRequest(shop, choices.value[at]!))
        return { order: { lists, address_id: address.value.id }, token: preview.data!.token }
      },
      send,
      cashier: '/pages/user/money/pay',
      list: '/pages/apps/groups/order/order',
    })
    if (!isOrdered) return
    // Counts product lines, not pieces: one line with 3 pieces adds 1.
    useStatistics().add('order', { groups: lines })
    if (usedCoupons) useStatistics().add('dynamic', { coupon: -usedCoupons })
  })

  return { address, chooseAddress, errors, choices, preview, totals, total, submit, isSending, opener }
}
