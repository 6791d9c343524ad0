/** Functions that return SVG elements, the building blocks of all drawings. */

export const oval = (x: number, y: number, rx: number, ry: number, fill: string, more = '') =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}" ${more}/>`

export const disc = (x: number, y: number, r: number, fill: string, more = '') => oval(x, y, r, r, fill, more)

/**
 * x and y are the top left corner here, unlike the centre that oval takes, so a box of width w
 * centred on the origin starts at -w / 2.
 */
export const box = (x: number, y: number, width: number, height: number, radius: number, fill: string, more = '') =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${fill}" ${more}/>`

export const shape = (path: string, fill: string, more = '') => `<path d="${path}" fill="${fill}" ${more}/>`

/**
 * The fill is "none" because SVG would otherwise fill the area between the ends of an open path.
 * The round caps extend each end by half the width.
 */
export const line = (path: string, colour: string, width: number, more = '') =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`

export const text = (x: number, y: number, size: number, fill: string, words: string, more = '') =>
  `<text x="${x}" y="${y}" font-size="${size}" fill="${fill}" font-family="PingFang SC, Noto Sans CJK SC, Microsoft YaHei, sans-serif" font-weight="600" ${more}>${words}</text>`

export const centred = 'text-anchor="middle"'

/** Moves, scales, rotates and mirrors a drawing. */
export const at = (x: number, y: number, scale: number, drawing: string, turn = 0, mirrored = false) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${mirrored ? -scale : scale} ${scale})">${drawing}</g>`

/** Repeats a drawing at several places, written as 'x y size, x y size'. */
export const repeat = (places: string, one: (...place: number[]) => string) =>
  places
    .split(',')
    .map((place) => one(...place.trim().split(' ').map(Number)))
    .join('')

export const discs = (places: string, fill: string) => repeat(places, (x, y, radius) => disc(x, y, radius, fill))

/**
 * Opacity on the group fades the finished drawing as a whole, so overlapping parts don't show
 * through each other.
 */
export const withOpacity = (opacity: number, drawing: string) => `<g opacity="${opacity}">${drawing}</g>`

/** Clips a drawing to an outline. */
export function within(outline: string, drawing: string): string {
  // The id depends only on the outline, so clipping to the same outline twice in a document
  // repeats an identical definition.
  const id = `c${hash(outline)}`
  return `<clipPath id="${id}"><path d="${outline}"/></clipPath><g clip-path="url(#${id})">${drawing}</g>`
}

export function hash(text: string): number {
  let sum = 5381
  // `>>> 0` keeps the sum an unsigned 32-bit integer, so the product stays exact and the id gets
  // no minus sign. 'a' gives 5381 * 33 + 97 = 177670, and an empty text 5381.
  for (const letter of text) sum = (sum * 33 + letter.charCodeAt(0)) >>> 0
  return sum
}

function mix(from: string, to: string, part: number): string {
  // Reads two hex digits at 1, 3 or 5, so colours need the long form '#rrggbb'. With '#fff', the
  // last channel would be NaN.
  const channel = (at: number) =>
    Math.round(parseInt(from.slice(at, at + 2), 16) * (1 - part) + parseInt(to.slice(at, at + 2), 16) * part)
  return `#${[1, 3, 5].map((at) => channel(at).toString(16).padStart(2, '0')).join('')}`
}

export const lighter = (colour: string, part = 0.3) => mix(colour, '#ffffff', part)
export const darker = (colour: string, part = 0.15) => mix(colour, '#4a1f2c', part)

/** Returns a vertical gradient for `fill`. `picture` adds the definitions of all used gradients. */
export const fade = (top: string, bottom = darker(top, 0.1)) => `url(#f${top.slice(1)}-${bottom.slice(1)})`

export function picture(width: number, height: number, ...parts: string[]): string {
  const body = parts.join('')
  // The set defines each gradient once, however many shapes use it. The pattern expects six digits
  // per colour, so fade needs long colours too.
  const fades = new Set(Array.from(body.matchAll(/url\(#(f\w{6}-\w{6})\)/g), ([, id = '']) => id))
  const gradients = Array.from(fades, (id) => {
    const [top, bottom] = id.slice(1).split('-')
    return `<linearGradient id="${id}" x2="0" y2="1"><stop stop-color="#${top}"/><stop offset="1" stop-color="#${bottom}"/></linearGradient>`
  })
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}"><defs>${gradients.join('')}</defs>${body}</svg>`
}

/** Sets how a picture fits into its box: 'none' stretches it, '… slice' covers the box. */
export const fit = (drawing: string, how: string) => drawing.replace('<svg ', `<svg preserveAspectRatio="${how}" `)
