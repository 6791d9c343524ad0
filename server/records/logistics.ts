import type { ParcelCarrier } from '../../src/types/goods-refund'
import type { TrackingNode } from '../../src/types/logistics'
import { refuse } from '../base/call'
import { HOUR, momentText, now } from '../base/time'

/** The firms that carry parcels. */
export const parcelFirms: ParcelCarrier[] = Object.entries({
  shunfeng: '顺丰速运',
  jd: '京东快递',
  zhongtong: '中通快递',
  yuantong: '圆通速递',
  yunda: '韵达快递',
  shentong: '申通快递',
  jtexpress: '极兔速递',
  youzhengguonei: '邮政快递包裹',
  ems: 'EMS',
  debangkuaidi: '德邦快递',
}).map(([code, name]) => ({ code, name, logo: `/uploads/carrier/${code}.png` }))

/** Returns the firm whose code or name the app has sent. */
export const firmOf = (text: string) =>
  parcelFirms.find(({ code, name }) => text === code || text === name) ?? refuse('请选择快递公司')

export interface Parcel {
  carrier: string
  number: string
  /** The phone number to ask about the parcel. */
  mobile: string
  senttime: number
  /** 0 until the parcel has arrived, or was stopped on its way. */
  arrivedtime: number
  isStopped?: boolean
}

/** Stops the parcel on its way and sends it back. */
export const turnBack = (parcel: Parcel) => Object.assign(parcel, { arrivedtime: now(), isStopped: true })

export const firmName = ({ carrier }: Parcel) => parcelFirms.find(({ code }) => code === carrier)?.name ?? ''

/** Returns the tracking history of a parcel, newest first. */
export function traceOf({ senttime, arrivedtime, isStopped }: Parcel): TrackingNode[] {
  const onItsWay = arrivedtime ? Math.min(senttime + HOUR, arrivedtime) : senttime + HOUR
  const steps: [status: string, context: string, seconds: number][] = [
    isStopped
      ? ['退回', '平台已拦截包裹，正在退回商家', arrivedtime]
      : ['已签收', '包裹已由收件人签收，感谢使用', arrivedtime],
    ['运输中', '包裹已到达【上海青浦转运中心】', onItsWay <= now() ? onItsWay : 0],
    ['已揽收', '快递员已揽收包裹', senttime],
  ]
  return steps
    .filter(([, , seconds]) => seconds)
    .map(([status, context, seconds]) => ({ status, context, time: momentText(seconds) }))
}
