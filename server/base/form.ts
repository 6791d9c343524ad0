import { finished, Readable } from 'node:stream'
import type { ReadableStream } from 'node:stream/web'
import { Busboy } from '@fastify/busboy'
import { HTTPException } from 'hono/http-exception'
import { withReservedSpace } from './file-store'

interface Form {
  fields: Record<string, string>
  file?: File
}

const EMPTY_FORM: Form = { fields: {} }

const typeOf = ({ headers }: Request) => headers.get('content-type') ?? ''

/** Returns whether the request has a form that can be parsed, which requires a boundary. */
export const isForm = (request: Request) => /^multipart\/form-data;.*boundary=/i.test(typeOf(request))

/** Checks the declared length, because reading only a part of the body would break the connection. */
export const isLarger = ({ headers }: Request, megabytes: number) =>
  Number(headers.get('content-length')) > megabytes * 1024 * 1024

/**
 * Parses the form chunk by chunk, so that other requests don't have to wait. An invalid form counts as an empty one.
 */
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
      // Without a listener the process would exit. The parser reports the same error.
      content.on('error', () => {})
    })
    parser.on('error', () => resolve(EMPTY_FORM))
    parser.on('finish', () => resolve(form))
    finished(body, (error) => error && resolve(EMPTY_FORM))
    body.pipe(parser)
  })

/** Parses a form with one file. The file has to fit into the user's storage space. */
export async function readForm(request: Request, user_id: number, megabytes: number): Promise<Form> {
  if (!isForm(request)) return EMPTY_FORM
  const mostBytes = megabytes * 1024 * 1024
  const tooLarge = new HTTPException(413, { message: `文件不能超过${megabytes}MB` })
  // The form's other fields take up to 10,000 bytes.
  const size = Number(request.headers.get('content-length') ?? mostBytes)
  if (size > mostBytes + 10_000) throw tooLarge
  if (!request.body) return EMPTY_FORM
  return withReservedSpace(user_id, size, () => parse(request, mostBytes, tooLarge))
}
