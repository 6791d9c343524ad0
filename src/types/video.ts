import { number, openRecord, optional, text, type Read } from './reader'

/** What the drive tells of a film once it has made a preview. */
export const VideoInfo = openRecord({
  /** The length is in seconds. */
  videoPreviewPlayMeta: optional(openRecord({ meta: openRecord({ duration: number }) })),
})

/** A video in the platform's cloud drive, as its upload page tells of it. Messages carry it whole. */
export const DriveVideo = openRecord({
  /** Path of its cover. */
  thumb_url: text,
  driveId: text,
  fileId: text,
  videoinfo: optional(VideoInfo),
})
export interface DriveVideo extends Read<typeof DriveVideo> {}

/** Chat pages offer this to `pages/service/uploadVideo`. `readVideos` reads the answer. */
export interface VideoReceiver {
  getfileInfo: (answer: { result: string }) => void
}

/** What the platform's upload page says to the page that shows it. */
export interface UploadBridgeMessage {
  /** The JSON text of the uploaded videos, once the user has submitted them. */
  data?: [string]
  /** Whether something would be lost if the page closed. */
  isFilled?: boolean
}
