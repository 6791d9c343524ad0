import type { DriveVideo } from './video'

/** A picture or a video of a visit. */
export type ReportMedia = { type: 'img'; content?: { url: string } } | { type: 'video'; content?: DriveVideo }

/** Media of one moment of a visit: the list has one entry, or none. */
export type ReportGroup = { url: ReportMedia[] }[]

/** What the sitter has written of a visit, or the carrier of a transport. */
export interface ServiceReport {
  id: number
  order_id: number
  servicedate: string
  doortime: string
  content: string
  beforeservice: ReportGroup
  afterservice: ReportGroup
  serviceprocess: ReportGroup
}
