import { computed } from 'vue'
import { useCommon } from '@/store/modules/common'

/** Returns the fraction of the price that a sitter or carrier keeps after setting out. */
export const useKeptShare = () =>
  computed(() => useCommon().tvmappConfig.vuruRadaConfig?.order.order_apply_refund_courier_proportion ?? 0)
