import { refuse } from '../base/call'
import type { Call, Routes } from '../records/call'

/** Returns an endpoint that creates WeChat links to the mini program with this id. */
const linkTo =
  (appid: string) =>
  ({ input }: Call) => {
    const path = input.text('path')
    if (!path.startsWith('/pages/')) refuse('小程序页面不存在')
    const link = new URLSearchParams({
      appid,
      path: path.slice(1),
      query: input.text('query'),
      env_version: input.text('env_version') || 'release',
    })
    return `weixin://dl/business/?${link}`
  }

export const routes: Routes = {
  'POST /v1/wechat.miniprogram.index/generatescheme': linkTo('wx5f3a1c9e7d2b8046'),
  'POST /v1/wechat.miniprogram.index/couriergeneratescheme': linkTo('wx81d6e07ba4c93f52'),
}
