import { needed, number, optional, record, text, type Read } from './reader'

/** The user's application as a transport partner, as the server keeps it. */
export const TransportPartner = record({
  id: needed(number),
  /** 0 registered, 1 rejected, 2 in review. */
  status: needed(number),
  name: text,
  mobile: text,
  /** Ids of work addresses. */
  addressid: number,
  eaddressid: number,
  /** Picture addresses joined by ",". */
  vehiclelicense: text,
  /** Vehicle model of a private transport partner; none for a licensed business. */
  modelsid: optional(number),
})
export interface TransportPartner extends Read<typeof TransportPartner> {}

/** What somebody sends to become a partner; with an id when an earlier application is corrected. */
export type TransportPartnerApplication = Partial<Omit<TransportPartner, 'status'>>

export const VehicleModel = record({ id: needed(number), title: text })
export interface VehicleModel extends Read<typeof VehicleModel> {}
