/** The service city that the catalogue, bookings and sitters are asked for. */
export interface SiteCity {
  cid: number
  name: string
  shortname: string
}
