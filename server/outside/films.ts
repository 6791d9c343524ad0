import { Hono } from 'hono'
import { randomUUID } from 'node:crypto'
import type { VideoUploadProof } from '../../src/types/post'
import { readForm } from '../base/form'
import { endingOf } from '../base/media'
import { signedProofs } from '../base/signed-proofs'
import { keepFile } from '../base/file-store'
import { uploads } from '../base/uploads'

/** The video storage service. Phones upload videos to it, each with a permission from the platform. */

const MOST_MB = 100

const filmProofs = signedProofs<{ user_id: number; path: string }>(60)

const pathOf = (videoId: string) => `/uploads/film/${videoId}`

/** Issues the permission to upload one video. */
export function reserveFilm(user: { id: number }, origin: string): VideoUploadProof {
  const videoId = randomUUID()
  const key = pathOf(videoId)
  const proof = filmProofs.issue({ user_id: user.id, path: key })
  return { ossUrl: `${origin}/films/upload?proof=${proof}`, file: 'file', formData: { key }, videoId }
}

/** Returns the CDN path of the user's video, if it has been uploaded. */
export function storedFilm(user: { id: number }, videoId: string): string | undefined {
  const path = pathOf(videoId)
  if (uploads().get(path)?.user_id !== user.id) return undefined
  keepFile(path)
  return path
}

export const films = new Hono()

films.post('/upload', async (context) => {
  const proof = filmProofs.read(context.req.query('proof') ?? '')
  if (!proof) return context.json({ message: 'The proof is invalid' }, 403)
  const { fields, file } = await readForm(context.req.raw, proof.user_id, MOST_MB)
  if (fields.key !== proof.path) return context.json({ message: 'The proof is for another film' }, 403)
  if (!file || !(await endingOf(file, 'video'))) return context.json({ message: 'Only videos are taken' }, 415)
  // Otherwise a video could be replaced after its review.
  if (uploads().has(proof.path)) return context.json({ message: 'The film is there already' }, 409)
  uploads().set(proof.path, { user_id: proof.user_id, file })
  return context.json({})
})
