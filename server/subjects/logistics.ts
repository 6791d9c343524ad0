/*
 * Answers one GET call with the shared list of parcel firms.
 */
import type { Routes } from '../records/call'
import { parcelFirms } from '../records/logistics'

export const routes: Routes = {
  'GET /v1/rededa.logistics/list': () => parcelFirms,
}
