import { list, needed, number, optional, record, text, variants, type Read } from './reader'
import { DriveVideo } from './video'

/** A picture or a video of a visit. */
export const ReportMedia = variants({
  img: record({ content: optional(record({ url: needed(text) })) }),
  video: record({ content: optional(DriveVideo) }),
})
export type ReportMedia = Read<typeof ReportMedia>

/** Pictures and videos of one phase of a visit. The list has one entry or none. */
const ReportGroup = list(record({ url: list(ReportMedia) }))
export type ReportGroup = Read<typeof ReportGroup>

/** A sitter's report about a visit, or a carrier's report about a transport. */
export const ServiceReport = record({
  id: needed(number),
  order_id: number,
  servicedate: text,
  doortime: text,
  content: text,
  beforeservice: ReportGroup,
  afterservice: ReportGroup,
  serviceprocess: ReportGroup,
})
export interface ServiceReport extends Read<typeof ServiceReport> {}
