import { needed, number, record, text, type Read, type Reader } from './reader'

/** A template for share posters, configured by the platform's staff. */
export const PosterTemplate = record({
  /** The QR code alone, or a picture with logo, title and QR code. */
  template: text as Reader<'brixshopqr' | 'brixshopqrlist001'>,
  canvas_width: needed(number),
  canvas_height: needed(number),
  thumbnail_width: needed(number),
})
export interface PosterTemplate extends Read<typeof PosterTemplate> {}

interface PosterPicture {
  /** Address of the picture. It covers the whole area and is cropped to it. */
  picture: string
  x: number
  y: number
  width: number
  height: number
  /** Crops the picture to a circle with a white border of this width. */
  rim?: number
  /** The poster is still drawn if this picture can't be loaded. */
  isOptional?: boolean
}

interface PosterText {
  text: string
  size: number
  colour: string
  isBold?: boolean
  /** Start of the baseline, or its middle if the text is centred. */
  x: number
  y: number
  isCentred?: boolean
}

/** A picture to draw and save. Later parts are drawn over earlier ones. */
export interface Poster {
  width: number
  height: number
  parts: (PosterPicture | PosterText)[]
  format?: 'image/png' | 'image/jpeg'
}
