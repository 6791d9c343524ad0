import { networkType } from '@/platform/network'
import { address, redirect, topPage } from '@/platform/pages'

export const offlinePage = 'pages/page/no_network'

/** Without a network the no-network page takes the place of this one on top, and gives it back with the network. */
export function waitForNetwork(path = '') {
  const page = topPage.value
  if (page?.path !== path || path === offlinePage || networkType() !== 'none') return
  redirect(address(`/${offlinePage}`, { url: page.url }), page.given)
}
