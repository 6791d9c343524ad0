/** A step on the way of a parcel. */
export interface TrackingNode {
  status: string
  context: string
  time: string
}

/** What the carrier says of a parcel, the newest step first. */
export interface TrackedParcel {
  com_text: string
  express_no: string
  /** Whom to ask about it. */
  tel: string
  trace: TrackingNode[]
}
