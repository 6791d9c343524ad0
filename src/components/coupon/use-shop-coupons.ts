import { shallowRef } from 'vue'
import { claimShopCoupon, getCouponsFor } from '@/api/coupon'
import { unseen } from '@/common/request/failure'
import { useAction } from '@/composables/use-action'
import { toast } from '@/platform/ui'
import { useStatistics } from '@/store/modules/statistics'
import type { ShopCoupon } from '@/types/coupon'

/** The coupons of a shop for the goods that the user wants to buy. `getGoods` returns the goods once they are known. */
export function useShopCoupons(
  knownCoupons: ShopCoupon[],
  getGoods: () => Parameters<typeof getCouponsFor>[0] | undefined,
) {
  const coupons = shallowRef(knownCoupons)
  let newestRequest: symbol | undefined

  /** Requests the coupons for the current price. Only the newest request counts. */
  async function reload() {
    const goods = getGoods()
    if (!goods) return
    const request = (newestRequest = Symbol())
    const found = await getCouponsFor(goods)
    if (newestRequest === request) coupons.value = found
  }

  const [take, isTaking] = useAction(
    async (coupon: ShopCoupon) => {
      const { id, msg } = await claimShopCoupon(coupon.id)
      // The claimed coupon has its own id, which replaces that of the offer.
      const held = { ...coupon, id: id || coupon.id, state: true }
      coupons.value = coupons.value.map((other) => (other === coupon ? held : other))
      if (!id) await unseen(reload())
      useStatistics().add('dynamic', { coupon: 1 })
      toast(msg)
    },
    () => unseen(reload()),
  )

  return { coupons, reload, take, isTaking }
}
