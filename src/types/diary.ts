import type { Likeable } from './common'
import type { Writer } from './review'
import type { DriveVideo } from './video'

/** What a sitter recorded of a visit. */
export interface CourierDiary extends Likeable {
  content: string
  createtime_text: string
  images: string[]
  /** The same pictures as records. */
  imagesArr: { path: string }[]
  videoArr: { content: DriveVideo }[]
  user_id: number
  /** The sitter. */
  user: Writer
}
