import { RequestFailure } from '@/common/request/failure'
import { config, networkTimeout } from '@/config'
import { http, httpUpload, type HttpAnswer } from '@/platform/http'
import { PhoneFailure } from '@/platform/phone-failure'

/** The company's cloud drive, which the phone asks directly with a token from the platform. */

interface NewFilm {
  /** With its folders. */
  name: string
  type: string
  size: number
  /** In seconds. */
  duration: number
  /** A JPEG in Base64. */
  cover: string
}

/** What a storage of films says that doesn't take one. */
export const refusedFilm = (statusCode: number, otherwise = '视频未被接收，请选择其他视频') =>
  new PhoneFailure(statusCode === 413 ? '视频过大，请选择较小的视频' : otherwise)

function read<Answer>(answer: HttpAnswer): Answer {
  const { statusCode = 0, data } = answer
  if (statusCode === 200) return data as Answer
  if (statusCode >= 400 && statusCode < 500) throw refusedFilm(statusCode)
  throw new RequestFailure(answer)
}

export function driveClient(domain: string, token: string) {
  const files = `${config.driveurl.replace('{domain}', encodeURIComponent(domain))}/files`
  const headers = { Authorization: token }

  const post = async <Answer>(url: string, data = {}) =>
    read<Answer>(
      await http({
        method: 'POST',
        url,
        headers: { ...headers, 'Content-Type': 'application/json' },
        body: JSON.stringify(data),
        timeout: networkTimeout.request,
      }),
    )

  return {
    create: (film: NewFilm) => post<{ drive_id: string; file_id: string }>(files, film),
    sendPart: async (id: string, at: number, part: Blob, onProgress: (percent: number) => void) =>
      read(
        await httpUpload({
          url: `${files}/${id}/parts/${at}`,
          file: part,
          fileName: String(at),
          name: 'file',
          fields: {},
          headers,
          timeout: networkTimeout.uploadFile,
          onProgress,
        }),
      ),
    /** All parts are there. */
    complete: (id: string) => post(`${files}/${id}/complete`),
    remove: (id: string) => post(`${files}/${id}/delete`),
  }
}
