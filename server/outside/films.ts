import { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { randomUUID } from 'node:crypto'
import type { VideoUploadProof } from '../../src/types/post'
import { readForm } from '../base/form'
import { endingOf } from '../base/media'
import { proofs } from '../base/proofs'
import { uploads } from '../base/uploads'

/** The video storage company: phones send it their films, each with a proof that the platform has got for them. */

const MB = 1024 * 1024

const reserved = proofs<{ user_id: number; path: string }>(60)

const pathOf = (videoId: string) => `/uploads/film/${videoId}`

/** Lets a user's phone send one film. */
export function reserveFilm(user: { id: number }, origin: string): VideoUploadProof {
  const videoId = randomUUID()
  const key = reserved.keep({ user_id: user.id, path: pathOf(videoId) })
  return { ossUrl: `${origin}/films/upload`, file: 'file', formData: { key }, videoId }
}

/** Where the user's film of that id stands on the CDN, once it is there. */
export function storedFilm(user: { id: number }, videoId: string): string | undefined {
  const path = pathOf(videoId)
  return uploads().get(path)?.user_id === user.id ? path : undefined
}

export const films = new Hono()

films.post('/upload', bodyLimit({ maxSize: 100 * MB }), async (context) => {
  const { key, file } = await readForm(context.req)
  const proof = reserved.look(String(key))
  if (!proof) return context.json({ message: 'The proof is invalid' }, 403)
  if (!(file instanceof File) || !(await endingOf(file, 'video'))) {
    return context.json({ message: 'Only videos are taken' }, 415)
  }
  uploads().set(proof.path, { user_id: proof.user_id, file })
  return context.json({})
})
