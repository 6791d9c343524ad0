import { address } from '@/platform/pages'
import { OrderType } from '@/types/order'

/** What was done. "pay" is the user's own payment, "payReplace" one for a friend. */
type SuccessPageType = keyof typeof titles

export interface SuccessQuery {
  type: SuccessPageType
  order_id: string
  /** An `OrderType`. */
  ordertype: string
  /** "groups": goods of shops. */
  order_type: string
  /** 1: booked on an annual card. */
  isyearcard: string
  /** 1: an order of the points shop. */
  isIntegral: string
  /** The server's words about a withdrawal. */
  msg: string
}

const titles = {
  pay: '支付',
  payReplace: '支付',
  comment: '评论',
  feedback: '反馈',
  withdraw: '',
  recharge: '充值',
  complaint: '举报',
  find: '作品上传',
  fine: '罚款缴纳成功',
  transport: '宠物托运下单',
  exchange: '兑换',
}

export function resultTexts({ type, msg = '' }: Partial<SuccessQuery>) {
  if (type === 'withdraw') return { header: msg, body: msg }
  const title = (type && titles[type]) ?? ''
  return { header: `${title}完成`, body: `${title}已成功` }
}

export interface ResultButton {
  text: string
  /** "relaunch" leaves nothing of the way here behind. */
  action: 'cashback' | 'bind' | 'open' | 'relaunch'
  url?: string
}

const ownLists: Partial<Record<SuccessPageType, [text: string, url: string]>> = {
  feedback: ['查看反馈', '/pages/user/feedback/lists'],
  complaint: ['查看举报', '/pages/user/complaint/lists'],
  withdraw: ['查看提现列表', '/pages/user/money/witlist'],
  find: ['查看创作中心', '/pages/apps/find/user'],
  recharge: ['查看钱包', '/pages/user/money/money'],
}

const isOf = (ordertype: string | undefined, ...types: OrderType[]) => types.some((type) => ordertype === String(type))

function orderList({ type, ordertype, order_type, isIntegral }: Partial<SuccessQuery>): string {
  if (type === 'pay' && isIntegral === '1') return '/pages/user/signin/order'
  if (order_type === 'groups') return '/pages/apps/groups/order/order'
  return address('/pages/petservices/servicesorder/order', {
    state: 0,
    ordertype: isOf(ordertype, OrderType.Sitter) ? 'courier_order' : '',
  })
}

/** Where each kind of result leads on to, in the order of the page. */
export function resultButtons(
  query: Partial<SuccessQuery>,
  { hasCashback, isBound }: { hasCashback: boolean; isBound: boolean },
): ResultButton[] {
  const { type, ordertype, isyearcard } = query
  const buttons: ResultButton[] = []
  const isPay = type === 'pay'

  if (isPay && hasCashback && isyearcard === '0' && isOf(ordertype, OrderType.Platform, OrderType.Demand))
    buttons.push({ text: '领订单返现', action: 'cashback' })
  if (isPay || type === 'transport') buttons.push({ text: '查看订单', action: 'relaunch', url: orderList(query) })
  if (isPay && !isBound) buttons.push({ text: '绑定公众号 接收服务通知', action: 'bind' })

  const [text, url] = (type && ownLists[type]) ?? []
  if (text) buttons.push({ text, action: 'open', url })
  buttons.push({ text: '返回首页', action: 'open', url: '/pages/index' })
  return buttons
}
