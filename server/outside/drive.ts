import { randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import { Input } from '../base/call'
import { fileResponse } from '../base/file-response'
import { isLarger, readForm } from '../base/form'
import { endingOf, isOfKind } from '../base/media'
import { signedProofs } from '../base/signed-proofs'
import { checkSpace, fileStore } from '../base/file-store'

/** The cloud drive service. Phones upload videos to it in parts, with tokens from the platform. */

const MB = 1024 * 1024
const LARGEST_PART_MB = 6

/** The platform's domain at this service, and the drive in it for the users' videos. */
export const DRIVE_DOMAIN = 'bj29174'
const DRIVE = '1'

interface Stored {
  /** The platform's user who uploads the video. */
  user_id: number
  type: string
  /** The size in bytes that the phone has declared. */
  size: number
  /** The length in seconds. The phone sends it along with a thumbnail, because this server can't decode videos. */
  duration: number
  cover: Blob
  parts: Blob[]
  /** The complete video, once all parts have arrived. */
  film?: Blob
}

const sizeOf = (parts: Blob[]) => parts.reduce((sum, { size }) => sum + size, 0)

const files = fileStore<Stored>(({ film, parts, cover }) => sizeOf(parts) + cover.size + (film?.size ?? 0))
const tokens = signedProofs<number>(60)
const links = signedProofs<{ id: string; of: 'film' | 'cover' }>(60)

/** Issues a token with which a user can upload videos and delete their own ones. */
export const issueDriveToken = (userId: number) => tokens.issue(userId)

/** Returns links to a video and its cover, which are valid for an hour, and its length. */
export function driveFilm(driveId: string, id: string, origin: string) {
  const storedFile = driveId === DRIVE ? files().get(id) : undefined
  const link = (of: 'film' | 'cover') => `${origin}/drive/${DRIVE_DOMAIN}/links/${links.issue({ id, of })}`
  return storedFile?.film && { duration: storedFile.duration, downloadUrl: link('film'), thumbnail: link('cover') }
}

function linkedFile(key: string, kinds = ['film', 'cover']): Blob | undefined {
  const link = links.read(key)
  return link && kinds.includes(link.of) ? files().get(link.id)?.[link.of] : undefined
}

/** Returns the cover that a URL of this drive refers to. */
export function coverAt(address: string, origin: string): Blob | undefined {
  const start = `${origin}/drive/${DRIVE_DOMAIN}/links/`
  return address.startsWith(start) ? linkedFile(address.slice(start.length), ['cover']) : undefined
}

export const drive = new Hono<{ Variables: { owner: number; stored: Stored } }>().basePath(`/${DRIVE_DOMAIN}`)

drive.get('/links/:key', ({ req }) => {
  const file = linkedFile(req.param('key'))
  if (!file) return new Response('', { status: 404 })
  return fileResponse(file, { 'Content-Type': file.type }, req.header('range'))
})

drive.use('/files/*', async (context, next) => {
  const owner = tokens.read(context.req.header('authorization') ?? '')
  if (!owner) return context.json({ message: 'The token is invalid' }, 401)
  context.set('owner', owner)
  return next()
})
drive.use('/files/:id/*', async (context, next) => {
  const storedFile = files().get(context.req.param('id'))
  if (storedFile?.user_id !== context.get('owner')) return context.json({ message: 'There is no such file' }, 404)
  context.set('stored', storedFile)
  return next()
})

drive.post('/files', async (context) => {
  if (isLarger(context.req.raw, 1)) return context.json({ message: 'The cover is too large' }, 413)
  const input = new Input(await context.req.json().catch(() => ({})))
  const type = input.text('type')
  const size = input.count('size', 0)
  if (!isOfKind(type, 'video')) return context.json({ message: 'Only videos are taken' }, 415)
  if (!size) return context.json({ message: 'The file is empty' }, 400)
  if (size > 500 * MB) return context.json({ message: 'The file is too large' }, 413)
  const user_id = context.get('owner')
  checkSpace(user_id, size)
  const cover = new Blob([Buffer.from(input.text('cover', MB), 'base64')], { type: 'image/jpeg' })
  if (cover.size && !(await endingOf(cover, 'image'))) return context.json({ message: 'The cover is no JPEG' }, 415)
  const id = randomUUID().replaceAll('-', '')
  files().set(id, { user_id, type, size, duration: input.number('duration'), cover, parts: [] })
  return context.json({ drive_id: DRIVE, file_id: id })
})

// A repeated part replaces the first one.
drive.post('/files/:id/parts/:at{\\d{1,3}}', async (context) => {
  const { user_id, parts, size } = context.get('stored')
  const { file } = await readForm(context.req.raw, user_id, LARGEST_PART_MB)
  if (!file) return context.json({ message: 'The part is missing' }, 400)
  const place = Number(context.req.param('at'))
  const otherParts = parts.filter((_, at) => at !== place)
  if (sizeOf([...otherParts, file]) > size) return context.json({ message: 'The parts are larger than the file' }, 413)
  parts[place] = file
  return context.json({})
})

drive.post('/files/:id/complete', async (context) => {
  const storedFile = context.get('stored')
  if (!storedFile.film) {
    const film = new Blob(storedFile.parts.filter(Boolean), { type: storedFile.type })
    if (film.size !== storedFile.size) return context.json({ message: 'Parts are missing' }, 400)
    if (!(await endingOf(film, 'video'))) return context.json({ message: 'This is no video' }, 415)
    storedFile.film = film
    storedFile.parts = []
  }
  return context.json({})
})

drive.post('/files/:id/delete', (context) => {
  files().delete(context.req.param('id'))
  return context.json({})
})
