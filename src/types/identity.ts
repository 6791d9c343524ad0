import { list, number, optional, record, text, type Read } from './reader'

/** The recognised text on the front of an identity card. */
export const IdCardHolder = record({ name: text, idNumber: text })
export interface IdCardHolder extends Read<typeof IdCardHolder> {}

/** Both sides of an identity card, as returned by the capture pages. */
export interface IdCardCapture {
  /** An `IdCardHolder`, if the text was recognised. */
  frontinfo: object
  backinfo: object
  /** Addresses of the uploaded pictures. */
  idcardfront: string
  idcardback: string
}

/** A picture of a face: the address of an uploaded picture, or Base64 data. */
export type FacePicture = { image_url: string } | { image: string }

/** The `result_code` if both pictures show the same person. */
export const SAME_FACE = 1001

export const FaceComparison = record({ result_code: number })
export interface FaceComparison extends Read<typeof FaceComparison> {}

/** The response of the text recognition service. The lines are missing if it found no text. */
export const RecognisedText = record({ words_result: optional(list(record({ words: text }))) })
export interface RecognisedText extends Read<typeof RecognisedText> {}
