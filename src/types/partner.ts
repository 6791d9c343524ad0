import type { JobStatus } from './jobs'
import { needed, number, optional, record, text, type Read, type Reader } from './reader'

/** The user's application as a transport partner, as the server keeps it. */
export const TransportPartner = record({
  id: needed(number),
  status: needed(number as Reader<JobStatus>),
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
