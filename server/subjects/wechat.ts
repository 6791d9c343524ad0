import type { Routes } from '../call'
import { refuse } from '../call'

export const routes: Routes = {
  'POST /v1/wechat.miniprogram.index/generatescheme': ({ input }) => {
    const path = input.text('path')
    if (!path.startsWith('/pages/')) refuse('小程序页面不存在')
    const link = new URLSearchParams({
      appid: 'wx5f3a1c9e7d2b8046',
      path: path.slice(1),
      query: input.text('query'),
      env_version: input.text('env_version') || 'release',
    })
    return `weixin://dl/business/?${link}`
  },
}
