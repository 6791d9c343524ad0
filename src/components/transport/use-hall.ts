import { getServiceGoods, getServices } from '@/api/catalogue'
import { useAction } from '@/components/use-action'
import { $vururada } from '@/helpers/vururada'
import { anyTransport } from '@/models/transport-request'
import { address, open, usePage, whileOnTop, type QueryValue } from '@/platform/pages'
import { loading, toast } from '@/platform/ui'
import { useGetlocation } from '@/store/modules/getlocation'

/**
 * What the pages of the hall have in common: they hand on the service that the visitor came from, which is needed when
 * a request of his own is published.
 */
export function useHall<Query extends object>() {
  const { query } = usePage<Query & { petnum: string; goodsData: string }>()
  const { petnum, goodsData } = query

  /** Opens another page of the hall. */
  const go = (page: string, more?: Record<string, QueryValue>) =>
    open(address(`/pages/petservices/product/${page}`, { ...more, petnum, goodsData }))

  /** The platform's transport, for who has come from the home page and has chosen none. */
  async function findGoods() {
    const cityid = useGetlocation().sitecity.cid ?? ''
    const [service] = (await getServices({ cityid, search: '宠物托运' })).data
    return service && JSON.stringify([anyTransport(await getServiceGoods(service.id, cityid))])
  }

  const [publish, isOpening] = useAction(async () => {
    const isStillHere = whileOnTop()
    const data = goodsData ?? (await findGoods().finally(loading()))
    if (!isStillHere()) return
    if (!data) return void toast('当前城市暂未开通宠物托运，请切换城市')
    $vururada.auth(
      address('/pages/petservices/servicesorder/transport_addorder', {
        order_type: 'groups',
        petnum: petnum ?? 1,
        data,
      }),
    )
  })

  return { query, go, publish, isOpening }
}
