/** A template of share posters, as the platform's back office configures it. */
export interface PosterTemplate {
  /** The QR code alone, or a picture with logo, title and QR code. */
  template: 'brixshopqr' | 'brixshopqrlist001' | (string & {})
  canvas_width: number
  canvas_height: number
  thumbnail_width: number
}
