import { CourierServiceStatus } from '@/types/catalogue-goods'

/** Why a sitter's own service can't be booked. */
export const closedServices: Partial<Record<CourierServiceStatus, string>> = {
  [CourierServiceStatus.Refused]: '审核拒绝',
  [CourierServiceStatus.InReview]: '待审核',
  [CourierServiceStatus.OffShelf]: '已下架',
}
