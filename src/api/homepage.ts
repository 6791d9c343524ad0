import { $api } from '@/common/request/request'
import type { HomepageProfile } from '@/types/homepage'

/** `position` is that of the device, from which the distance to the user is told. */
export const getHomepage = (user_id: number, { long: lng, lat }: { long: number | string; lat: number | string }) =>
  $api.get<HomepageProfile>({
    url: '/v1/rededa/user/user/index',
    shape: ['id', 'nickname'],
    data: { user_id, platform: 0, lng, lat },
  })
