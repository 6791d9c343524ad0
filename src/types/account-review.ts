import { list, needed, number, record, text, type Read, type Reader } from './reader'

/** The staff's decision on an application. */
export const ReviewState = { Waiting: 0, Approved: 1, Rejected: 2 } as const
export type ReviewState = (typeof ReviewState)[keyof typeof ReviewState]

/** The user's application to close the account. */
export const Cancellation = record({
  status: needed(number as Reader<ReviewState>),
  rejectreason: text,
})
export interface Cancellation extends Read<typeof Cancellation> {}

/** What the user submits for review by the platform's staff. */
const ReviewRequest = record({ remarks: text, images: list(text) })
export interface ReviewRequest extends Read<typeof ReviewRequest> {}

/** A banned user's request to have the ban lifted. */
export const Appeal = record({ ...Cancellation.fields, ...ReviewRequest.fields })
export interface Appeal extends Read<typeof Appeal> {}
