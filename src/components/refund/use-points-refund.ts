import { getMallOrder } from '@/api/mall'
import { getPointsRefund, getReturnShipment } from '@/api/points-refund'
import { followOrder } from '@/components/order/follow-order'
import { useLoad, type Load } from '@/composables/use-load'
import type { TrackedParcel } from '@/types/logistics'
import type { MallOrder } from '@/types/mall'
import { PointsRefundState, type PointsRefund } from '@/types/points-refund'

export interface PointsRefundDetails {
  order: MallOrder
  refund?: PointsRefund
  /** The parcel in which the goods go back, once the user has reported it. */
  parcel?: TrackedParcel
}

const withParcel: PointsRefundState[] = [PointsRefundState.Returned, PointsRefundState.Returning]

/** Loads the refund of an order of the points shop, and reloads it when the shop changes it. */
export function usePointsRefund(order_id: string | undefined): Load<PointsRefundDetails> {
  const refundLoad = useLoad(async () => {
    const order = await getMallOrder('integral', order_id)
    const refund = order.refund && (await getPointsRefund(order.refund.id))
    const parcel = refund && withParcel.includes(refund.state) ? await getReturnShipment(order.id) : undefined
    return { order, refund, parcel }
  })
  followOrder(() => refundLoad.data?.refund?.id, refundLoad.reload)
  return refundLoad
}
