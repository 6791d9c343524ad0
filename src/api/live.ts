import { $api } from '@/common/request/request'
import { LiveData, LiveRoom, type LiveReady } from '@/types/live'
import { ShopFace } from '@/types/post'
import { list } from '@/types/reader'
import { ShopGoodsRow } from '@/types/shop-goods'

/** The calls of broadcasts. */

const LIVE = '/v1/vururada/live'

/* ---- of their owners ---- */

/** The user's shop, if it may broadcast. */
export const getLiveShop = () => $api.get({ url: `${LIVE}/getIsLive`, reads: ShopFace })

export const getLiveGoods = () => $api.get({ url: `${LIVE}/goods`, reads: list(ShopGoodsRow) })

export const startLive = (ready: LiveReady) =>
  $api.post({ url: `${LIVE}/startLive`, refusal: 0, reads: LiveData, data: { ...ready } })

export const syncLiveGoods = (id: number, goods_ids: readonly number[]) =>
  $api.get({ url: `${LIVE}/cloud`, data: { id, goods_ids: goods_ids.join() } })

export const endLive = (group: string) => $api.get({ url: `${LIVE}/unload`, data: { group, type: 'rtmp' } })

/* ---- of their viewers ---- */

export const likeLive = (id: number) => $api.get({ url: `${LIVE}/like`, data: { id } })

/** `window` tells a viewer's open pages apart. */
export const enterLive = (id: number | string, window = '') =>
  $api.post({ url: `${LIVE}/enter`, reads: LiveRoom, data: { id, window } })

export const leaveLive = (id: number | string, window: string) =>
  $api.post({ url: `${LIVE}/leave`, data: { id, window } })

export const sendLiveComment = (id: number, content: string) =>
  $api.post({ url: `${LIVE}/comment`, data: { id, content } })
