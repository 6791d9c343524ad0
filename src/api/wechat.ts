import { $api } from '@/common/request/request'
import { needed, text } from '@/types/reader'

/** Returns a link that opens a page of the platform's mini program in WeChat. */
export const getMiniProgramLink = (path: string, query: string, env_version: 'release' | 'trial' = 'release') =>
  $api.post({
    url: '/v1/wechat.miniprogram.index/generatescheme',
    reads: needed(text),
    data: { path, query, env_version },
  })

/** Returns a link back to the page of the sitters' mini program from which the user came. */
export const getSitterReturnLink = (path: string, query: string) =>
  $api.post({ url: '/v1/wechat.miniprogram.index/couriergeneratescheme', reads: needed(text), data: { path, query } })
