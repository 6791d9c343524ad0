import { finished, Readable } from 'node:stream'
import type { ReadableStream } from 'node:stream/web'
import { Busboy } from '@fastify/busboy'
import { HTTPException } from 'hono/http-exception'
import { withRoom } from './stock'

interface Form {
  fields: Record<string, string>
  file?: File
}

const NOTHING: Form = { fields: {} }

const typeOf = ({ headers }: Request) => headers.get('content-type') ?? ''

/** Asks for a boundary as well: without one a form can't be read. */
export const isForm = (request: Request) => /^multipart\/form-data;.*boundary=/i.test(typeOf(request))

/** Goes by the length that the request states: the connection would break if only a part of its body were read. */
export const isLarger = ({ headers }: Request, megabytes: number) =>
  Number(headers.get('content-length')) > megabytes * 1024 * 1024

/** Reads and copies part by part, so that nobody else has to wait. A broken form counts as an empty one. */
const parse = (request: Request, fileSize: number, tooLarge: Error) =>
  new Promise<Form>((resolve, reject) => {
    const form: Form = { fields: {} }
    const parser = new Busboy({
      headers: { 'content-type': typeOf(request) },
      limits: { files: 1, fileSize, fields: 20, fieldSize: 1000, parts: 21 },
    })
    const body = Readable.fromWeb(request.body as ReadableStream)
    parser.on('partsLimit', () => body.destroy())
    parser.on('field', (name, value) => (form.fields[name] = value))
    parser.on('file', (_field, content, name, _encoding, type) => {
      const parts: Blob[] = []
      content.on('limit', () => {
        reject(tooLarge)
        body.destroy()
      })
      content.on('data', (part: Buffer<ArrayBuffer>) => parts.push(new Blob([part])))
      content.on('end', () => (form.file = new File(parts, name, { type })))
      // Without a listener the process would end. The parser reports the same error.
      content.on('error', () => {})
    })
    parser.on('error', () => resolve(NOTHING))
    parser.on('finish', () => resolve(form))
    finished(body, (error) => error && resolve(NOTHING))
    body.pipe(parser)
  })

/** Reads a form with one file, for which its sender must have room. */
export async function readForm(request: Request, user_id: number, megabytes: number): Promise<Form> {
  if (!isForm(request)) return NOTHING
  const mostBytes = megabytes * 1024 * 1024
  const tooLarge = new HTTPException(413, { message: `文件不能超过${megabytes}MB` })
  // The form's other fields take up to 10,000 bytes.
  const size = Number(request.headers.get('content-length') ?? mostBytes)
  if (size > mostBytes + 10_000) throw tooLarge
  if (!request.body) return NOTHING
  return withRoom(user_id, size, () => parse(request, mostBytes, tooLarge))
}
