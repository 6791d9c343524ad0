import type { Carrier } from '../../src/types/goods-refund'
import { refuse } from '../base/call'

/** Who carries parcels. */
export const carriers: Carrier[] = Object.entries({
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

/** The carrier that the app names by its code or by its name. */
export const carrierOf = (text: string) =>
  carriers.find(({ code, name }) => text === code || text === name) ?? refuse('请选择快递公司')
