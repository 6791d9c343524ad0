import { flag, list, needed, number, optional, record, text, type Read } from './reader'
import { DriveVideo } from './video'

/** A sitter's diary entry about a visit. */
export const CourierDiary = record({
  id: needed(number),
  content: text,
  createtime_text: text,
  /** Paths of pictures and videos. Lists show them only if `imagesArr` isn't empty. */
  images: list(text),
  /** The pictures with their full URLs. */
  imagesArr: list(record({ path: text })),
  videoArr: list(record({ content: needed(DriveVideo) })),
  user_id: number,
  /** The sitter. */
  user: optional(record({ avatar: text, nickname: text })),
  up: number,
  isDiaryUp: flag,
})
export interface CourierDiary extends Read<typeof CourierDiary> {}
