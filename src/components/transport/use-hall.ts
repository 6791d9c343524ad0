import { getServices } from '@/api/catalogue'
import { getServiceGoods } from '@/api/catalogue-goods'
import { useAction } from '@/composables/use-action'
import { $vururada } from '@/helpers/vururada'
import { defaultTransport } from '@/models/transport-request'
import { address, open, usePage, trackTopPage, type QueryValue } from '@/platform/pages'
import { loading, toast } from '@/platform/ui'
import { useGetlocation } from '@/store/modules/getlocation'
import type { Given } from '@/types/given'

/**
 * The navigation of the transport hall. Its pages pass on the service that the user came from, because it is needed to
 * publish a request.
 */
export function useHall<Query extends object>() {
  const { query, given } = usePage<Query & { petnum: string }>()
  const { petnum } = query

  /** Opens another page of the hall. */
  const go = (page: string, more?: Record<string, QueryValue>, extraData?: Given) =>
    open(address(`/pages/petservices/product/${page}`, { ...more, petnum }), { ...extraData, drafts: given.drafts })

  /** Returns the platform's transport service, for users from the home page, who haven't selected a service. */
  async function findGoods() {
    const cityid = useGetlocation().sitecity.cid ?? ''
    const [service] = (await getServices({ cityid, search: '宠物托运' })).data
    return service && [defaultTransport(await getServiceGoods(service.id, cityid))]
  }

  const [publish, isOpening] = useAction(async () => {
    const isStillHere = trackTopPage()
    const drafts = given.drafts ?? (await findGoods().finally(loading()))
    if (!isStillHere()) return
    if (!drafts) return toast('当前城市暂未开通宠物托运，请切换城市')
    const form = '/pages/petservices/servicesorder/transport_addorder'
    $vururada.auth(address(form, { order_type: 'groups', petnum: petnum ?? 1 }), { drafts })
  })

  return { query, given, go, publish, isOpening }
}
