import { $api } from '@/common/request/request'
import type { CourierHomepageProfile, HomepageProfile } from '@/types/homepage'

/** Of the device: from there the distance to the person is told. */
export interface Position {
  long: number | string
  lat: number | string
}

const readProfile = <Profile extends { id: number; nickname: string }>(
  platform: 0 | 1,
  user_id: number,
  { long: lng, lat }: Position,
) =>
  $api.get<Profile>({
    url: '/v1/rededa/user/user/index',
    shape: ['id', 'nickname'],
    data: { user_id, platform, lng, lat },
  })

export const getHomepage = (user_id: number, position: Position) => readProfile<HomepageProfile>(0, user_id, position)

/** The same for a sitter. */
export const getCourierHomepage = (user_id: number, position: Position) =>
  readProfile<CourierHomepageProfile>(1, user_id, position)
