import { RequestFailure } from '@/common/request/failure'
import { config, networkTimeout } from '@/config'
import { http, httpUpload, type HttpResponse } from '@/platform/http'
import { PhoneFailure } from '@/platform/phone-failure'
import { needed, read, record, text } from '@/types/reader'

/** The cloud drive for videos. The app calls it directly with a token from the platform. */

interface NewFilm {
  /** The file's name with its folders. */
  name: string
  type: string
  size: number
  /** In seconds. */
  duration: number
  /** A JPEG in Base64. */
  cover: string
}

const refusals = new Map([
  [413, '视频过大，请选择较小的视频'],
  [507, '上传空间不足，请选择较小的文件，或删除旧作品、动态后重试'],
])

/** Returns the error for the user if a storage rejects a video. */
export const refusedFilm = (statusCode: number, otherwise = '视频未被接收，请选择其他视频') =>
  new PhoneFailure(refusals.get(statusCode) ?? otherwise)

/** The ids of a video in the drive. */
const Place = record({ drive_id: needed(text), file_id: needed(text) })

function check(response: HttpResponse): HttpResponse {
  const { statusCode = 0 } = response
  if (statusCode === 200) return response
  if ((statusCode >= 400 && statusCode < 500) || refusals.has(statusCode)) throw refusedFilm(statusCode)
  throw new RequestFailure(response)
}

export function driveClient(domain: string, token: string) {
  const files = `${config.driveurl.replace('{domain}', encodeURIComponent(domain))}/files`
  const headers = { Authorization: token }

  const post = async (url: string, data = {}) =>
    check(
      await http({
        method: 'POST',
        url,
        headers: { ...headers, 'Content-Type': 'application/json' },
        body: JSON.stringify(data),
        timeout: networkTimeout.request,
      }),
    )

  return {
    async create(film: NewFilm) {
      const response = await post(files, film)
      const place = read(Place, response.data)
      if (!place) throw new RequestFailure(response)
      return place
    },
    sendPart: async (id: string, at: number, part: Blob, onProgress: (percent: number) => void) =>
      check(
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
    /** Reports that all parts of the video were uploaded. */
    complete: (id: string) => post(`${files}/${id}/complete`),
    remove: (id: string) => post(`${files}/${id}/delete`),
  }
}
