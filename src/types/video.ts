/** A video in the platform's cloud drive. */
export interface DriveVideo {
  /** Path of its cover. */
  thumb_url: string
  driveId: string
  fileId: string
  /** There once the drive has made a preview; the length is in seconds. */
  videoinfo?: { videoPreviewPlayMeta?: { meta: { duration: number } } }
}

/** What a page offers that opens `pages/service/uploadVideo`. `readVideos` knows what it gets. */
export interface VideoReceiver {
  getfileInfo: (answer: { result: string }) => void
}
