import { cdnPath } from '@/common/images'
import { guid } from '@/common/number'
import { RequestFailure } from '@/common/request/failure'
import { $api } from '@/common/request/request'
import { networkTimeout } from '@/config'
import { httpUpload, type HttpUpload } from '@/platform/http'
import { paged } from '@/types/common'
import { PostGoods, VideoUploadProof, type FindPublishRequest } from '@/types/post'
import { orDefault, record, text } from '@/types/reader'
import { refusedFilm } from './drive'

/** Returns goods that the user has bought. Every post refers to some of them. */
export const getBoughtGoods = (page: number) =>
  $api.get({ url: '/v1/vururada/order/getBuyList', reads: paged(PostGoods), data: { page } })

/** Uploads a video directly to the video storage. Returns the `video_id` for the post. */
export async function sendFilm(film: File, options: Pick<HttpUpload, 'onProgress' | 'signal'>): Promise<string> {
  const name = film.name || `${guid(12)}.mp4`
  const { ossUrl, file, formData, videoId } = await $api.get({
    url: '/v1/vururada/video/getUploadProof',
    reads: VideoUploadProof,
    data: { name },
  })
  const response = await httpUpload({
    ...options,
    url: ossUrl,
    file: film,
    fileName: name,
    name: file,
    fields: formData,
    headers: {},
    timeout: networkTimeout.uploadFile,
  })
  const { statusCode } = response
  if (statusCode === undefined) throw new RequestFailure(response)
  if (statusCode !== 200) throw refusedFilm(statusCode, statusCode === 415 ? undefined : '视频点播接口异常')
  return videoId
}

export const publishPost = (post: FindPublishRequest) =>
  $api.post({
    url: '/v1/vururada/find/find/addData',
    data: { ...post, images: post.images.map(cdnPath) },
    loadingTip: '发布中...',
  })

/** Sets a theme from the catalogue, or an uploaded picture. Returns the changed parts of the theme. */
export async function editTheme(theme: { url: string; color: string } | { url: string; type: 'upload' }) {
  const storedTheme = await $api.post({
    url: '/v1/vururada/find/user/editTheme',
    reads: orDefault(record({ image: text, color: text })),
    data: theme,
    loadingTip: '更改主题中...',
  })
  const color = storedTheme.color || ('color' in theme && theme.color)
  return { image: storedTheme.image || theme.url, ...(color && { color }) }
}
