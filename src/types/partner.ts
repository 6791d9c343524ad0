/** The user's application as a transport partner, as the server keeps it. */
export interface TransportPartner {
  id: number
  /** 0 registered, 1 rejected, 2 in review. */
  status: number
  name: string
  mobile: string
  /** Ids of work addresses. */
  addressid: number | string
  eaddressid: number | string
  /** Picture addresses joined by ",". */
  vehiclelicense: string
  /** Vehicle model of an private transport partner; empty for a licensed business. */
  modelsid: number | string
}

/** What somebody sends to become a partner; with an id when an earlier application is corrected. */
export type TransportPartnerApplication = Omit<TransportPartner, 'id' | 'status' | 'modelsid'> &
  Partial<Pick<TransportPartner, 'id' | 'modelsid'>>

export interface VehicleModel {
  id: number
  title: string
}
