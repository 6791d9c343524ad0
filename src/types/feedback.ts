import { list, needed, number, record, text, type Read, type Reader } from './reader'

/** A category of feedback. The category "kefu" opens the chat with customer service. */
export const FeedbackCategory = record({ id: needed(text), name: text, tips: text })
export interface FeedbackCategory extends Read<typeof FeedbackCategory> {}

/** Feedback about the app. */
export interface FeedbackRequest {
  /** Information about the phone and the app when the form was opened. */
  device: Record<string, string | number>
  /** 1 to 5 stars; 0 for no rating. */
  score: number
  content: string
  images: string[]
  /** The user's contact details. */
  contact: string
  type: 0
  /** Id of a `FeedbackCategory`. */
  feedbacktype: number
}

/** Submitted feedback. */
export const FeedbackRecord = record({
  id: needed(number),
  score: number,
  /** "adopt" if the user gets vouchers for it, "hidden" if it is settled. */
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
