import { $api } from '@/common/request/request'
import { LiveData, LiveRoom, type LiveReady } from '@/types/live'
import { ShopSummary } from '@/types/post'
import { list } from '@/types/reader'
import { ShopGoodsRow } from '@/types/shop-goods'

/** Calls for live streams. */

const LIVE = '/v1/vururada/live'

/* ---- streamers ---- */

/** Returns the user's shop. Throws if it may not start live streams. */
export const getLiveShop = () => $api.get({ url: `${LIVE}/getIsLive`, reads: ShopSummary })

export const getLiveGoods = () => $api.get({ url: `${LIVE}/goods`, reads: list(ShopGoodsRow) })

export const startLive = (ready: LiveReady) =>
  $api.post({ url: `${LIVE}/startLive`, failureCode: 0, reads: LiveData, data: { ...ready } })

export const syncLiveGoods = (id: number, goods_ids: readonly number[]) =>
  $api.get({ url: `${LIVE}/cloud`, data: { id, goods_ids: goods_ids.join() } })

export const endLive = (group: string) => $api.get({ url: `${LIVE}/unload`, data: { group, type: 'rtmp' } })

/* ---- viewers ---- */

export const likeLive = (id: number) => $api.get({ url: `${LIVE}/like`, data: { id } })

/** Joins a live stream. `window` distinguishes the open pages of one viewer. */
export const enterLive = (id: number | string, window = '') =>
  $api.post({ url: `${LIVE}/enter`, reads: LiveRoom, data: { id, window } })

export const leaveLive = (id: number | string, window: string) =>
  $api.post({ url: `${LIVE}/leave`, data: { id, window } })

export const sendLiveComment = (id: number, content: string) =>
  $api.post({ url: `${LIVE}/comment`, data: { id, content } })
