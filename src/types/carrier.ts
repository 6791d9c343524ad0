import type { JobStatus } from './jobs'
import { needed, number, optional, record, text, type Read, type Reader } from './reader'

/** The user's stored application to become a carrier. */
export const CarrierApplication = record({
  id: needed(number),
  status: needed(number as Reader<JobStatus>),
  name: text,
  mobile: text,
  /** Ids of work addresses. */
  addressid: number,
  eaddressid: number,
  /** Picture addresses joined by ",". */
  vehiclelicense: text,
  /** Id of the vehicle model of a private carrier. Licensed businesses have none. */
  modelsid: optional(number),
})
export interface CarrierApplication extends Read<typeof CarrierApplication> {}

/** The submitted application. It has an id if the user corrects an existing application. */
export type CarrierApplicationForm = Partial<Omit<CarrierApplication, 'status'>>

export const VehicleModel = record({ id: needed(number), title: text })
export interface VehicleModel extends Read<typeof VehicleModel> {}
