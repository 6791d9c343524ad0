/** What was read off the front of an identity card. */
export interface IdCardHolder {
  name: string
  idNumber: string
}

/** Both sides of an identity card, as the capture pages hand them on. */
export interface IdCardCapture {
  frontinfo: Partial<IdCardHolder>
  backinfo: object
  /** Addresses of the stored pictures. */
  idcardfront: string
  idcardback: string
}

/** A face, by the address of its stored picture or as Base64 text. */
export type FacePicture = { image_url: string } | { image: string }

export interface FaceComparison {
  /** 1001: the face is the holder's. */
  result_code: number
}

/** The reply of the text recognition service; without lines when it found no text. */
export interface RecognisedText {
  words_result?: { words: string }[]
}
