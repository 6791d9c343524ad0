import { storage } from '@/platform/storage'

/** The background of an account's card has the dominant colour of the bank's logo. */

type Colour = [red: number, green: number, blue: number]

const MAX_DARK_SUM = 400

/** Returns the most frequent dark colour of RGBA bytes. Of equally frequent colours, the last one wins. */
export function dominantColour(bytes: ArrayLike<number>): Colour | undefined {
  const colourCounts = new Map<string, { colour: Colour; count: number }>()
  for (let at = 0; at < bytes.length; at += 4) {
    const colour: Colour = [bytes[at] ?? 0, bytes[at + 1] ?? 0, bytes[at + 2] ?? 0]
    if (colour[0] + colour[1] + colour[2] >= MAX_DARK_SUM) continue
    const entry = colourCounts.get(colour.join())
    if (entry) entry.count++
    else colourCounts.set(colour.join(), { colour, count: 1 })
  }
  let mostFrequent: { colour: Colour; count: number } | undefined
  for (const entry of colourCounts.values())
    if (!mostFrequent || entry.count >= mostFrequent.count) mostFrequent = entry
  return mostFrequent?.colour
}

export function backgroundOf([red, green, blue]: Colour): string {
  const light = [Math.min(red + 50, 255), Math.min(green + 50, 255), blue]
  return `background-image: linear-gradient(45deg, rgba(${light.join(', ')}, 1), rgba(${[red, green, blue].join(', ')}, 1));`
}

async function readLogo(src: string): Promise<ArrayLike<number>> {
  const [size, side] = [100, 72]
  const edge = (size - side) / 2
  const logo = new Image()
  logo.src = src
  await logo.decode()
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = size
  const context = canvas.getContext('2d')!
  context.fillStyle = '#ffffff'
  context.arc(size / 2, size / 2, size / 2 - 1, 0, 2 * Math.PI)
  context.fill()
  context.drawImage(logo, edge, edge, side, side)
  return context.getImageData(edge, edge, side, side).data
}

const keyOf = (bankCode: string) => `BANK_${bankCode}`

/** Returns the background that was stored when the logo was last read. */
export const storedBackground = (bankCode: string) => storage.get<string>(keyOf(bankCode)) ?? ''

/** Computes the background from the logo and stores it. If the logo has no dark colour, the stored background stays. */
export async function computeBackground(bankCode: string, logo: string): Promise<string> {
  const colour = dominantColour(await readLogo(logo))
  if (!colour) return storedBackground(bankCode)
  const background = backgroundOf(colour)
  storage.set(keyOf(bankCode), background)
  return background
}
