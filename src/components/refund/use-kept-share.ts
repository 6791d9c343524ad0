import { computed } from 'vue'
import { useCommon } from '@/store/modules/common'

/** The fraction of a visit's price that a sitter keeps who has set out for it, or a carrier. */
export const useKeptShare = () =>
  computed(() => useCommon().tvmappConfig.vuruRadaConfig?.order.order_apply_refund_courier_proportion ?? 0)
