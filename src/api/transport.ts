import { $api } from '@/common/request/request'
import type { RecentTransport } from '@/types/transport'
import type { CityId } from './catalogue'

/** Who has published a transport in the city today. */
export const getTransportsOfToday = (cityid: CityId) =>
  $api.post<RecentTransport[]>({
    url: '/v2/rededa.tow.toworder/towTodayOrder',
    shape: 'list',
    data: { cityid, orderInfoLimit: 20, istest: 0 },
  })
