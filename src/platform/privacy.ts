import { storage } from './storage'

/** The storage key for the user's consent to the privacy policy. */
const AGREED = 'phone:privacy'

export const privacySetting = () => ({
  needAuthorization: !storage.get<boolean>(AGREED),
  privacyContractName: '《Tovimo隐私保护指引》',
})

export const agreePrivacy = () => storage.set(AGREED, true)
