import { number, openRecord, optional, text, type Read } from './reader'

/** The cloud drive's information about a video. It is complete once the drive has created a preview. */
export const VideoInfo = openRecord({
  /** The length is in seconds. */
  videoPreviewPlayMeta: optional(openRecord({ meta: openRecord({ duration: number }) })),
})

/** A video in the platform's cloud drive, as reported by the upload page. Messages contain all its fields. */
export const DriveVideo = openRecord({
  /** Path of the cover picture. */
  thumb_url: text,
  driveId: text,
  fileId: text,
  videoinfo: optional(VideoInfo),
})
export interface DriveVideo extends Read<typeof DriveVideo> {}

/** Chat pages expose this to `pages/service/uploadVideo`. `readVideos` parses the result. */
export interface VideoReceiver {
  getfileInfo: (answer: { result: string }) => void
}

/** A message from the platform's upload page to the page that embeds it. */
export interface UploadBridgeMessage {
  /** The uploaded videos as JSON, after the user has submitted them. */
  data?: [string]
  /** Whether closing the page would lose input. */
  isFilled?: boolean
}
