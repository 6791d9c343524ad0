import { list, needed, number, record, text, type Read } from './reader'

/** The user's application to close the account. */
export const Cancellation = record({
  /** 0 waits, 1 approved, 2 rejected. */
  status: needed(number),
  rejectreason: text,
})
export interface Cancellation extends Read<typeof Cancellation> {}

/** What the platform's staff are told when they are asked to decide. */
const ReviewRequest = record({ remarks: text, images: list(text) })
export interface ReviewRequest extends Read<typeof ReviewRequest> {}

/** A banned user's request to have the ban lifted. */
export const Appeal = record({ ...Cancellation.fields, ...ReviewRequest.fields })
export interface Appeal extends Read<typeof Appeal> {}
