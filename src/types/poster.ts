import { needed, number, record, text, type Read, type Reader } from './reader'

/** A template of share posters, as the platform's back office configures it. */
export const PosterTemplate = record({
  /** The QR code alone, or a picture with logo, title and QR code. */
  template: text as Reader<'brixshopqr' | 'brixshopqrlist001'>,
  canvas_width: needed(number),
  canvas_height: needed(number),
  thumbnail_width: needed(number),
})
export interface PosterTemplate extends Read<typeof PosterTemplate> {}

interface PosterPicture {
  /** Address of the picture. It fills its place, and what doesn't fit is cut off. */
  picture: string
  x: number
  y: number
  width: number
  height: number
  /** Cuts the picture to a circle, with a white rim of this width around it. */
  rim?: number
  /** The poster is worth having without it. */
  isOptional?: boolean
}

interface PosterText {
  text: string
  size: number
  colour: string
  isBold?: boolean
  /** Where the baseline begins, or its middle if the text is centred. */
  x: number
  y: number
  isCentred?: boolean
}

/** A picture to be drawn and saved. Later parts lie above earlier ones. */
export interface Poster {
  width: number
  height: number
  parts: (PosterPicture | PosterText)[]
  format?: 'image/png' | 'image/jpeg'
}
