import { list, needed, number, record, text, type Read, type Reader } from './reader'

/** What a feedback may be about. The one with the id "kefu" leads to the customer service. */
export const FeedbackCategory = record({ id: needed(text), name: text, tips: text })
export interface FeedbackCategory extends Read<typeof FeedbackCategory> {}

/** What the user tells about the app. */
export interface FeedbackRequest {
  /** The phone and the app, as they were when the form was opened. */
  device: Record<string, string | number>
  /** 1 to 5 stars; 0 for none. */
  score: number
  content: string
  images: string[]
  /** How to reach the user. */
  contact: string
  type: 0
  /** Id of a `FeedbackCategory`. */
  feedbacktype: number
}

/** A feedback as the platform's staff keep it. */
export const FeedbackRecord = record({
  id: needed(number),
  score: number,
  /** "adopt" earns vouchers, "hidden" is done with. */
  status: text as Reader<'normal' | 'adopt' | 'hidden'>,
  status_text: text,
  content: text,
  images: list(text),
  /** The platform's answer; empty until there is one. */
  receipt: text,
  /** In seconds. */
  createtime: number,
})
export interface FeedbackRecord extends Read<typeof FeedbackRecord> {}
