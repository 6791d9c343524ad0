import type { JobStatus } from './jobs'
import { needed, number, optional, record, text, type Read, type Reader } from './reader'

/** The user's stored application to become a transport partner. */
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
  /** Id of the vehicle model of a private partner. Licensed businesses have none. */
  modelsid: optional(number),
})
export interface TransportPartner extends Read<typeof TransportPartner> {}

/** The submitted application. It has an id if the user corrects an existing application. */
export type TransportPartnerApplication = Partial<Omit<TransportPartner, 'status'>>

export const VehicleModel = record({ id: needed(number), title: text })
export interface VehicleModel extends Read<typeof VehicleModel> {}
