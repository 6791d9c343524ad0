/*
 * Simulates scanning an identity card. The user picks an outcome, a cloud function returns the
 * fields and a drawing for that card and side, and the drawing is turned into a PNG file like a
 * photo.
 */
import { callFunction } from './cloud'
import { cancelled, PhoneFailure } from './phone-failure'
import { simulateService } from './phone/simulate'

interface ScannedCard {
  /** The recognised fields; empty for a blurred card or its back. */
  data: object
  picture: File
}

/**
 * Shares the string type with the other outcomes, so it must differ from all of them.
 */
const WRONG_SIDE = 'wrong side'

const sides = {
  front: { name: '人像面', other: '国徽面' },
  back: { name: '国徽面', other: '人像面' },
}

/** Opens the phone's identity card reader, which takes the picture automatically when it detects the card. */
export async function scanIdCard(side: 'front' | 'back'): Promise<ScannedCard> {
  const { name, other } = sides[side]
  const card = await simulateService<string | undefined>({
    service: '证件识别',
    lines: [`请将身份证${name}放入取景框`, '对准后自动拍摄'],
    outcomes: {
      陈默的身份证: '陈默',
      林小满的身份证: '林小满',
      看不清的身份证: '',
      [`拍成${other}`]: WRONG_SIDE,
      取消拍摄: undefined,
    },
  })
  // Compare with `undefined` exactly: the blurred card is an empty string and has to go on to the
  // cloud function.
  if (card === undefined) throw cancelled('取消拍摄')
  if (card === WRONG_SIDE) throw new PhoneFailure(`请拍摄身份证${name}`)
  const { data, drawing } = await callFunction<{ data: object; drawing: string }>('scanIdCard', {
    card,
    side,
  })
  return { data, picture: await photograph(drawing) }
}

async function photograph(drawing: string): Promise<File> {
  const card = new Image()
  card.src = `data:image/svg+xml,${encodeURIComponent(drawing)}`
  // The size is read below, so the image has to be loaded first.
  await card.decode()
  const canvas = document.createElement('canvas')
  canvas.width = card.width * 2
  canvas.height = card.height * 2
  canvas.getContext('2d')?.drawImage(card, 0, 0, canvas.width, canvas.height)
  const picture = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/png'))
  // `toBlob` passes null if the canvas can't be encoded.
  if (!picture) throw new PhoneFailure('拍摄失败，请重试')
  return new File([picture], `ocr${Date.now()}.png`, { type: 'image/png' })
}
