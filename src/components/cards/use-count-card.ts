import { getGoodsIds } from '@/api/cards'
import { useAction } from '@/composables/use-action'
import { navigation } from '@/helpers/navigation'
import { address, redirect, trackTopPage } from '@/platform/pages'
import type { CountCard } from '@/types/cards'

/** Opens the service that a count card pays for, or the list of services if there are several. */
export const useCountCard = () =>
  useAction(async ({ goods_sku_id }: CountCard) => {
    const isOnTop = trackTopPage()
    const [id, ...others] = await getGoodsIds(goods_sku_id)
    if (!isOnTop()) return
    if (id && !others.length) navigation.onpetGoods(id)
    else redirect(address('/pages/service/bookservices', { type: 'morepet' }))
  })
