/** What a feedback may be about. The one with the id "kefu" leads to the customer service. */
export interface FeedbackCategory {
  id: number | 'kefu'
  name: string
  tips: string
}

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
  /** A `FeedbackCategory`. */
  feedbacktype: number
}

/** The same in the hands of the platform's staff. */
export interface FeedbackRecord extends Pick<FeedbackRequest, 'score' | 'content' | 'images'> {
  id: number
  /** "adopt" earns vouchers, "hidden" is done with. */
  status: 'normal' | 'adopt' | 'hidden'
  status_text: string
  /** The platform's answer; empty until there is one. */
  receipt: string
  /** In seconds. */
  createtime: number
}
