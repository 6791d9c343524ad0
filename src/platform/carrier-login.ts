import { networkType } from './network'
import { PhoneFailure } from './phone-failure'

export interface CarrierLoginSettings {
  buttonText: string
  buttonColour: string
  /** Text of the button for another way to log in. */
  otherText: string
  /** Words before and after the names of the agreements. */
  agreementPrefix: string
  agreementSuffix: string
  agreements: { title: string; url: string }[]
}

/** With this the platform asks the carrier for the phone's number. */
export interface CarrierAuthorisation {
  access_token: string
  openid: string
}

/** Failure codes of the sheet: the user wants to log in another way, or has closed it. */
export const OTHER_WAY = 30002
export const CLOSED = 30003

const loadSheet = () => import('./phone/carrier-sheet')

/** Rejects when the carrier's one-click login cannot be used now. */
export async function prepareCarrierLogin() {
  if (networkType() === 'none') throw new PhoneFailure('网络不可用', 30005)
  await loadSheet()
}

/**
 * Opens the carrier's login sheet. After an authorisation it stays up, waiting, until it is closed;
 * opened again while it is up it takes the next tap.
 */
export async function openCarrierLogin(settings: CarrierLoginSettings): Promise<CarrierAuthorisation> {
  const { openSheet } = await loadSheet()
  return openSheet(settings)
}

export const closeCarrierLogin = () => void loadSheet().then(({ closeSheet }) => closeSheet())
