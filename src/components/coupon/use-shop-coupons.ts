import { shallowRef } from 'vue'
import { getCouponsFor, takeShopCoupon } from '@/api/coupon'
import { unseen } from '@/common/request/failure'
import { useAction } from '@/composables/use-action'
import { toast } from '@/platform/ui'
import { useStatistics } from '@/store/modules/statistics'
import type { ShopCoupon } from '@/types/coupon'

/** The coupons that a shop has for what the user wants to buy there: `read` tells what that is, once it is known. */
export function useShopCoupons(
  knownCoupons: ShopCoupon[],
  read: () => Parameters<typeof getCouponsFor>[0] | undefined,
) {
  const coupons = shallowRef(knownCoupons)
  let newestQuestion: symbol | undefined

  /** Asks for the coupons that suit the present price. The newest question wins. */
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
      // The user's own coupon has an id of its own, by which it goes from now on.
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
