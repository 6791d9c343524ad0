/*
 * Draws a poster onto a canvas and returns it as an image blob. The parts' pictures are loaded
 * first, all at once. The canvas is then filled with white and the parts are painted in list
 * order, so a later part covers an earlier one. A required picture that fails to load makes the
 * whole attempt fail, and the exported function starts over from the loading. After the last
 * attempt it throws a failure with a message for the user.
 */
import pRetry from 'p-retry'
import { renderSVG } from 'uqr'
import { PhoneFailure } from '@/platform/phone-failure'
import type { Poster } from '@/types/poster'

/** Returns the QR code of a text as a data URL. A canvas needs its size. */
export const codePicture = (text: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    renderSVG(text, { ecc: 'M', border: 2 }).replace('<svg', '<svg width="600" height="600"'),
  )}`

/** Returns the scale at which another phone can scan the QR code from the screen. */
const scaleOf = ({ width }: Poster) => Math.max(1, Math.floor(1080 / width))

async function loadPicture(address: string): Promise<HTMLImageElement> {
  // `crossOrigin` has to be set before `src`, because setting `src` starts the request. `decode`
  // rejects if the picture can't be loaded or decoded.
  const picture = new Image()
  // Otherwise the canvas can't be exported.
  picture.crossOrigin = 'anonymous'
  picture.src = address
  await picture.decode()
  return picture
}

type Part = Poster['parts'][number]
type Picture = Extract<Part, { picture: string }>
type Text = Exclude<Part, Picture>

function drawPicture(context: CanvasRenderingContext2D, image: HTMLImageElement, part: Picture) {
  const { x, y, width, height, rim } = part
  // The larger ratio makes the picture cover its box without distortion, and the overhang is
  // cropped equally on both sides. A 400×200 picture in a 100×100 box gets scale 0.5, so the
  // middle 200×200 pixels are used, starting at left 100 and top 0.
  const scale = Math.max(width / image.naturalWidth, height / image.naturalHeight)
  const [sourceWidth, sourceHeight] = [width / scale, height / scale]
  context.save()
  // A defined `rim` makes the picture round, even if it is 0. The white disc is `rim` wider than
  // the picture on each side, and its outline is only drawn when `rim` isn't 0.
  if (rim !== undefined) {
    const circle = (radius: number) => {
      context.beginPath()
      context.arc(x + width / 2, y + height / 2, radius, 0, 2 * Math.PI)
    }
    circle(width / 2 + rim)
    context.fillStyle = '#fff'
    context.fill()
    if (rim) context.stroke()
    circle(width / 2)
    // The clip would also cut off all later parts, which is why the context is saved above and
    // restored below.
    context.clip()
  }
  const [left, top] = [(image.naturalWidth - sourceWidth) / 2, (image.naturalHeight - sourceHeight) / 2]
  context.drawImage(image, left, top, sourceWidth, sourceHeight, x, y, width, height)
  context.restore()
}

function drawText(context: CanvasRenderingContext2D, { text, x, y, size, colour, isBold, isCentred }: Text) {
  context.textAlign = isCentred ? 'center' : 'start'
  context.textBaseline = isCentred ? 'middle' : 'alphabetic'
  context.fillStyle = colour
  context.font = `${isBold ? 'bold' : 'normal'} ${size}px 微软雅黑, sans-serif`
  context.fillText(text, x, y)
}

async function draw(poster: Poster): Promise<Blob> {
  const { width, height, parts, format = 'image/png' } = poster
  const pictures = await Promise.all(
    parts.map((part) => {
      if (!('picture' in part)) return undefined
      const picture = loadPicture(part.picture)
      // An optional picture that fails becomes undefined and is skipped when drawing, while any
      // other failure rejects `Promise.all`.
      return part.isOptional ? picture.catch(() => undefined) : picture
    }),
  )
  const canvas = document.createElement('canvas')
  const scale = scaleOf(poster)
  // The canvas has more pixels than the poster has units: a poster 375 wide gets scale 2 and 750
  // pixels. Setting the size resets the context, so the scale is applied afterwards.
  canvas.width = width * scale
  canvas.height = height * scale
  const context = canvas.getContext('2d')!
  context.scale(scale, scale)
  context.fillStyle = '#fff'
  context.fillRect(0, 0, width, height)
  parts.forEach((part, at) => {
    // `pictures` has an entry for each part, undefined for texts, so both lists share their
    // indexes.
    const picture = pictures[at]
    if (!('picture' in part)) drawText(context, part)
    else if (picture) drawPicture(context, picture, part)
  })
  return new Promise((resolve, reject) =>
    canvas.toBlob((file) => (file ? resolve(file) : reject(new Error('The canvas has no picture'))), format),
  )
}

/** Draws a poster. Returns it as a file for the phone's album. */
export const drawPoster = (poster: Poster) =>
  pRetry(() => draw(poster), { retries: 2, minTimeout: 200 }).catch((error) => {
    // Keeps the cause in the console, since the failure thrown below carries only the user's
    // message.
    console.warn(error)
    throw new PhoneFailure('图片生成失败，请检查网络后重试')
  })
