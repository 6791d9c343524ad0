import { storage } from './storage'

/** The phone's record of whether the user has agreed to the app's privacy contract. */
const AGREED = 'phone:privacy'

export const privacySetting = () => ({
  needAuthorization: !storage.get<boolean>(AGREED),
  privacyContractName: '《Tovimo隐私保护指引》',
})

export const agreePrivacy = () => storage.set(AGREED, true)
