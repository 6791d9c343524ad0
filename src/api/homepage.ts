import { $api } from '@/common/request/request'
import { CourierHomepageProfile, HomepageProfile } from '@/types/homepage'
import { orDefault, type Reader } from '@/types/reader'

/** The position of the user's device. The server calculates the distance from it. */
export interface ViewerPosition {
  long: number | string
  lat: number | string
}

/** The server may send an empty response if the user doesn't exist. The profile then has the id 0. */
const readProfile =
  <Profile>(platform: 0 | 1, reads: Reader<Profile>) =>
  (user_id: number, { long: lng, lat }: ViewerPosition) =>
    $api.get({ url: '/v1/rededa/user/user/index', reads: orDefault(reads), data: { user_id, platform, lng, lat } })

export const getHomepage = readProfile(0, HomepageProfile)

export const getCourierHomepage = readProfile(1, CourierHomepageProfile)
