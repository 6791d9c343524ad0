import { number, optional, record, text, type Read } from './reader'

/** A video in the platform's cloud drive. */
export const DriveVideo = record({
  /** Path of its cover. */
  thumb_url: text,
  driveId: text,
  fileId: text,
  /** There once the drive has made a preview; the length is in seconds. */
  videoinfo: optional(record({ videoPreviewPlayMeta: optional(record({ meta: record({ duration: number }) })) })),
})
export interface DriveVideo extends Read<typeof DriveVideo> {}

/** What a page offers that opens `pages/service/uploadVideo`. `readVideos` knows what it gets. */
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
