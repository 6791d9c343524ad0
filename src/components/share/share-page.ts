import { config } from '@/config'
import { shareRequest, type SharedPage } from '@/models/share'
import { topPage } from '@/platform/pages'
import { share } from '@/platform/sharing'
import { useCommon } from '@/store/modules/common'

/** Shares the current page as a WeChat card. The page defines the card: see `SharedPage`. */
export async function sharePage() {
  const page = topPage.value!
  const card = (page.exposed as SharedPage | undefined)?.onShareAppMessage?.()
  const { title, path, imageUrl } = card ?? { title: page.window.navigationBarTitleText, path: page.url }
  const miniProgram = { id: useCommon().appConfig.mp_weixin_id ?? '', path: path.slice(1) }
  const content = { type: 5, title, image: imageUrl, href: config.weburl + path, miniProgram }
  await share(shareRequest({ id: 'weixin' }, content))
}
