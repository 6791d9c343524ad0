import { $api } from '@/common/request/request'
import { needed, text } from '@/types/reader'

/** A link that opens WeChat at a page of the platform's mini program. */
export const getMiniProgramLink = (path: string, query: string, env_version: 'release' | 'trial' = 'release') =>
  $api.post({
    url: '/v1/wechat.miniprogram.index/generatescheme',
    reads: needed(text),
    data: { path, query, env_version },
  })

/** A link back to the page of the sitters' mini program that has sent the user here. */
export const getSitterReturnLink = (path: string, query: string) =>
  $api.post({ url: '/v1/wechat.miniprogram.index/couriergeneratescheme', reads: needed(text), data: { path, query } })
