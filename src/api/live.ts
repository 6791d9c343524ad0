import { $api } from '@/common/request/request'
import type { LiveData, LiveReady, LiveRoom } from '@/types/live'
import type { ShopGoodsRow } from '@/types/shop-goods'
import type { ShopRecord } from '@/types/shop'

/** The calls of broadcasts. */

const LIVE = '/v1/vururada/live'

/* ---- of their owners ---- */

/** The user's shop, if it may broadcast. */
export const getLiveShop = () =>
  $api.get<Pick<ShopRecord, 'id' | 'shopname' | 'avatar'>>({ url: `${LIVE}/getIsLive`, shape: ['id', 'shopname'] })

export const getLiveGoods = () => $api.get<ShopGoodsRow[]>({ url: `${LIVE}/goods`, shape: 'list' })

export const startLive = (ready: LiveReady) =>
  $api.post<LiveData>({ url: `${LIVE}/startLive`, shape: ['id', 'liveid', 'pushurl'], data: { ...ready } })

export const syncLiveGoods = (id: number, goods_ids: readonly number[]) =>
  $api.get<unknown>({ url: `${LIVE}/cloud`, data: { id, goods_ids: goods_ids.join() } })

export const endLive = (group: string) => $api.get<unknown>({ url: `${LIVE}/unload`, data: { group, type: 'rtmp' } })

/* ---- of their viewers ---- */

export const likeLive = (id: number) => $api.get<unknown>({ url: `${LIVE}/like`, data: { id } })

/** `window` tells a viewer's open pages apart. */
export const enterLive = (id: number | string, window = '') =>
  $api.post<LiveRoom>({
    url: `${LIVE}/enter`,
    shape: ['id', 'liveid', 'playurl', 'user', 'shop', 'goods[]', 'comments[]'],
    data: { id, window },
  })

export const leaveLive = (id: number | string, window: string) =>
  $api.post<unknown>({ url: `${LIVE}/leave`, data: { id, window } })

export const sendLiveComment = (id: number, content: string) =>
  $api.post<unknown>({ url: `${LIVE}/comment`, data: { id, content } })
