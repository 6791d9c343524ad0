import { Hono } from 'hono'
import type { IdCardHolder, RecognisedText } from '../../src/types/identity'
import { refuse, type Input } from '../base/call'
import { signedProofs } from '../base/signed-proofs'
import { uploadPath, uploads } from '../base/uploads'
import { at, box, disc, fade, picture, shape, text } from '../pictures/svg'
import { citizens, type Citizen } from './citizens'

/** The text recognition service: its web API, and its card reader in the phone's app. */

/** Access tokens, which contain the user's nickname. */
const tokens = signedProofs<string>(30)

/** Issues an access token for a user of the platform. */
export const issueToken = (nickname: string) => tokens.issue(nickname)

const birthday = (idNumber: string) =>
  `${idNumber.slice(6, 10)}年${Number(idNumber.slice(10, 12))}月${Number(idNumber.slice(12, 14))}日`

const frontLines = ({ name, sex, idNumber, address }: Citizen) =>
  ['姓名', name, `性别${sex}`, '民族汉', '出生', birthday(idNumber), '住址', address, '公民身份号码', idNumber] // prettier-ignore

const backLines = [
  '中华人民共和国',
  '居民身份证',
  '签发机关',
  '上海市公安局徐汇分局',
  '有效期限',
  '2018.06.12-2038.06.12',
]

/**
 * Simulates the text recognition by the name of the file: a person's card (陈默.jpg), its back (背面.jpg) or a blurred
 * picture (模糊.jpg). Any other picture counts as the card of the requesting user.
 */
function recogniseText(url: string, nickname: string): string[] | undefined {
  const file = uploads().get(uploadPath(url))?.file
  if (!file || file.name.includes('模糊')) return undefined
  if (file.name.includes('背面')) return backLines
  const holder =
    citizens.find(({ name }) => file.name.includes(name)) ?? citizens.find(({ name }) => nickname.includes(name))
  return holder ? frontLines(holder) : []
}

export const ocr = new Hono()

ocr.post('/rest/2.0/ocr/v1/accurate_basic', async (context) => {
  const { url = '', access_token = '' } = Object.fromEntries(new URLSearchParams(await context.req.text()))
  const nickname = tokens.read(access_token)
  if (nickname === undefined)
    return context.json({ error_code: 110, error_msg: 'Access token invalid or no longer valid' })
  const lines = recogniseText(url, nickname)
  if (!lines) return context.json({ error_code: 216201, error_msg: 'image format error' })
  return context.json({ words_result: lines.map((words) => ({ words })) } satisfies RecognisedText)
})

const CARD = [480, 300, 24] as const

function drawFront({ name, sex, idNumber, address }: Citizen): string {
  const row = (y: number, label: string, value: string, size = 19) =>
    text(40, y, 15, '#5a86b8', label) + text(92, y, size, '#2c3440', value)
  return picture(
    CARD[0],
    CARD[1],
    box(0, 0, ...CARD, fade('#f3f8fd', '#cfe2f3')),
    row(62, '姓名', name, 22) + row(102, '性别', `${sex}　民族 汉`) + row(142, '出生', birthday(idNumber)),
    row(182, '住址', address, 12),
    text(40, 252, 15, '#5a86b8', '公民身份号码') + text(164, 254, 22, '#2c3440', idNumber),
    at(-10, -14, 1, box(346, 56, 116, 140, 10, '#dbe9f6') + disc(404, 112, 27, '#8fa6bf')),
    at(-10, -14, 1, shape('M360 196C360 142 448 142 448 196Z', '#8fa6bf')),
  )
}

const drawBack = () =>
  picture(
    CARD[0],
    CARD[1],
    box(0, 0, ...CARD, fade('#f6f3f8', '#dfe0f0')),
    disc(84, 84, 40, '#d9534f') + shape('M84 58L91 77H111L95 89L101 108L84 96L67 108L73 89L57 77H77Z', '#ffd977'),
    text(152, 78, 24, '#2c3440', backLines[0]!) + text(152, 116, 30, '#2c3440', backLines[1]!),
    text(60, 212, 16, '#2c3440', `${backLines[2]}　${backLines[3]}`),
    text(60, 248, 16, '#2c3440', `${backLines[4]}　${backLines[5]}`),
  )

const blurredCard = () =>
  picture(
    CARD[0],
    CARD[1],
    box(0, 0, ...CARD, fade('#d5dde5', '#b9c4cf')),
    disc(240, 130, 150, '#ffffff', 'opacity=".5"'),
  )

export const cardReaderFunctions = {
  /** Called by the card reader. Returns the recognised fields and the picture of the card. */
  scanIdCard(input: Input): { data: Partial<IdCardHolder>; drawing: string } {
    const name = input.text('card')
    if (!name) return { data: {}, drawing: blurredCard() }
    const holder = citizens.find((citizen) => citizen.name === name) ?? refuse('未识别到身份证')
    if (input.text('side') === 'back') return { data: {}, drawing: drawBack() }
    return { data: { name, idNumber: holder.idNumber }, drawing: drawFront(holder) }
  },
}
