import { networkType } from './network'
import { PhoneFailure } from './phone-failure'

export interface OperatorLoginSettings {
  buttonText: string
  buttonColour: string
  /** The text of the button for other login methods. */
  otherText: string
  /** The texts before and after the names of the agreements. */
  agreementPrefix: string
  agreementSuffix: string
  agreements: { title: string; url: string }[]
}

/** The credentials with which the platform requests the phone number from the mobile operator. */
export interface OperatorAuthorisation {
  access_token: string
  openid: string
}

/** Failure codes of the sheet: the user chose another login method, or closed the sheet. */
export const OTHER_WAY = 30002
export const CLOSED = 30003

const loadSheet = () => import('./phone/operator-sheet')

/** Preloads the operator's one-click login. Rejects if it can't be used now. */
export async function prepareOperatorLogin() {
  if (networkType() === 'none') throw new PhoneFailure('网络不可用', 30005)
  await loadSheet()
}

/**
 * Opens the operator's login sheet. After an authorisation it stays open until `closeOperatorLogin`. If it is already
 * open, the returned promise gets the result of the next tap.
 */
export async function openOperatorLogin(settings: OperatorLoginSettings): Promise<OperatorAuthorisation> {
  const { openSheet } = await loadSheet()
  return openSheet(settings)
}

export const closeOperatorLogin = () => void loadSheet().then(({ closeSheet }) => closeSheet())
