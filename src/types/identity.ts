import { list, number, optional, record, text, type Read } from './reader'

/** What was read off the front of an identity card. */
export const IdCardHolder = record({ name: text, idNumber: text })
export interface IdCardHolder extends Read<typeof IdCardHolder> {}

/** Both sides of an identity card, as the capture pages hand them on. */
export interface IdCardCapture {
  /** An `IdCardHolder`, as far as the card could be read. */
  frontinfo: object
  backinfo: object
  /** Addresses of the stored pictures. */
  idcardfront: string
  idcardback: string
}

/** A face, by the address of its stored picture or as Base64 text. */
export type FacePicture = { image_url: string } | { image: string }

/** The `result_code` for a face that is the holder's. */
export const SAME_FACE = 1001

export const FaceComparison = record({ result_code: number })
export interface FaceComparison extends Read<typeof FaceComparison> {}

/** The reply of the text recognition service; without lines when it found no text. */
export const RecognisedText = record({ words_result: optional(list(record({ words: text }))) })
export interface RecognisedText extends Read<typeof RecognisedText> {}
