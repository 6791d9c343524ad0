import { appstc } from '@/common/images'
import { unseen } from '@/common/request/failure'

const [WIDTH, HEIGHT] = [320, 480]
/** Fine enough to be read from another phone's screen. */
const SCALE = 3

async function loadPicture(address: string): Promise<HTMLImageElement> {
  const picture = new Image()
  // Without it the canvas can't be saved.
  picture.crossOrigin = 'anonymous'
  picture.src = address
  await picture.decode()
  return picture
}

/** A picture of a QR code with what it pays, for the phone's album. */
export async function drawPoster({ title, price, code }: { title: string; price: string; code: string }) {
  const [ground, square] = await Promise.all([unseen(loadPicture(appstc('/alipayscan.png'))), loadPicture(code)])
  const canvas = document.createElement('canvas')
  canvas.width = WIDTH * SCALE
  canvas.height = HEIGHT * SCALE
  const context = canvas.getContext('2d')!
  context.scale(SCALE, SCALE)
  context.fillStyle = '#fff'
  context.fillRect(0, 0, WIDTH, HEIGHT)
  if (ground) context.drawImage(ground, 0, 0, WIDTH, HEIGHT)
  context.drawImage(square, 80, 130, 160, 160)

  context.textAlign = 'center'
  context.textBaseline = 'middle'
  context.fillStyle = '#000'
  context.font = 'normal 14px 微软雅黑'
  context.fillText(title, WIDTH / 2, 30)
  context.fillStyle = '#f79e2e'
  context.font = 'normal 24px 微软雅黑'
  context.fillText(`￥${price}`, WIDTH / 2, 58)
  return new Promise<Blob>((resolve, reject) =>
    canvas.toBlob((file) => (file ? resolve(file) : reject(new Error('The canvas has no picture'))), 'image/png'),
  )
}
