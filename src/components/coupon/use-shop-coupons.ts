import { shallowRef } from 'vue'
import { getCouponsFor, takeShopCoupon } from '@/api/coupon'
import { unseen } from '@/common/request/failure'
import { useAction } from '@/composables/use-action'
import { toast } from '@/platform/ui'
import { useStatistics } from '@/store/modules/statistics'
import type { ShopCoupon } from '@/types/coupon'

/** The coupons of a shop for the goods that the user wants to buy. `read` returns the goods once they are known. */
export function useShopCoupons(
  knownCoupons: ShopCoupon[],
  read: () => Parameters<typeof getCouponsFor>[0] | undefined,
) {
  const coupons = shallowRef(knownCoupons)
  let newestQuestion: symbol | undefined

  /** Requests the coupons for the current price. Only the newest request counts. */
  async function find() {
    const goods = read()
    if (!goods) return
    const question = (newestQuestion = Symbol())
    const found = await getCouponsFor(goods)
    if (newestQuestion === question) coupons.value = found
  }

  const [take, isTaking] = useAction(
    async (coupon: ShopCoupon) => {
      const { id, msg } = await takeShopCoupon(coupon.id)
      // The claimed coupon has its own id, which replaces that of the offer.
      const held = { ...coupon, id: id || coupon.id, state: true }
      coupons.value = coupons.value.map((other) => (other === coupon ? held : other))
      if (!id) await unseen(find())
      useStatistics().add('dynamic', { coupon: 1 })
      toast(msg)
    },
    () => unseen(find()),
  )

  return { coupons, find, take, isTaking }
}
