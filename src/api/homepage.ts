import { $api } from '@/common/request/request'
import { CourierHomepageProfile, HomepageProfile } from '@/types/homepage'
import { whole, type Reader } from '@/types/reader'

/** Of the device: from there the distance to the person is told. */
export interface Position {
  long: number | string
  lat: number | string
}

/** Where nobody is, the profile has no id. */
const readProfile =
  <Profile>(platform: 0 | 1, reads: Reader<Profile>) =>
  (user_id: number, { long: lng, lat }: Position) =>
    $api.get({ url: '/v1/rededa/user/user/index', reads: whole(reads), data: { user_id, platform, lng, lat } })

export const getHomepage = readProfile(0, HomepageProfile)

/** The same for a sitter. */
export const getCourierHomepage = readProfile(1, CourierHomepageProfile)
