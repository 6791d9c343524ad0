/*
 * Decides what the page after a finished task says and offers. `resultOf` turns the query's text
 * into a known kind or `undefined`, and the other two functions take that kind for the texts and
 * the buttons. With `undefined`, the page still has a general text and the button to the home
 * page.
 */
import type { PaidOrderQuery } from '@/components/cashier/paid-order'
import { address } from '@/platform/pages'
import type { SuccessMessage } from '@/types/given'
import { OrderType } from '@/types/order'

/**
 * The keys also serve `resultOf` as the list of known kinds. `withdraw` can be empty because
 * `resultTexts` returns before it reads a title.
 */
const titles: Record<SuccessMessage, string> = {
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

/** Returns the kind of result that the query names, if it is a known one. */
export const resultOf = (type = '') => (Object.hasOwn(titles, type) ? (type as SuccessMessage) : undefined)

/** `serverMessage` is the server's message about a withdrawal. */
export function resultTexts(done: SuccessMessage | undefined, serverMessage?: string) {
  // An empty message is replaced as well.
  const reply = serverMessage || '提现申请已提交'
  if (done === 'withdraw') return { header: reply, body: reply }
  const title = done ? titles[done] : ''
  // For `pay`, this gives 支付完成 and 支付已成功.
  return { header: `${title}完成`, body: `${title}已成功` }
}

export interface ResultButton {
  text: string
  /** "relaunch" closes all pages below the new one. */
  action: 'cashback' | 'bind' | 'open' | 'relaunch'
  url?: string
}

const ownLists: Partial<Record<SuccessMessage, [text: string, url: string]>> = {
  feedback: ['查看反馈', '/pages/user/feedback/lists'],
  complaint: ['查看举报', '/pages/user/complaint/lists'],
  withdraw: ['查看提现列表', '/pages/user/money/witlist'],
  find: ['查看创作中心', '/pages/apps/find/user'],
  recharge: ['查看钱包', '/pages/user/money/money'],
}

/**
 * Query values are strings, so the types are converted before the comparison. A missing
 * `ordertype` matches none.
 */
const isOf = (ordertype: string | undefined, ...types: OrderType[]) => types.some((type) => ordertype === String(type))

function orderList({ ordertype, order_type, isIntegral }: Partial<PaidOrderQuery>): string {
  // Checked before the order types, so an order paid with points opens its own list whatever else
  // the query says.
  if (isIntegral === '1') return '/pages/user/signin/order'
  if (order_type === 'groups') return '/pages/apps/groups/order/order'
  // `address` leaves out an empty `ordertype` but keeps the 0, so other orders get `?state=0`
  // alone.
  return address('/pages/petservices/servicesorder/order', {
    state: 0,
    ordertype: isOf(ordertype, OrderType.Sitter) ? 'courier_order' : '',
  })
}

/** Returns the buttons of a result, from top to bottom. */
export function resultButtons(
  type: SuccessMessage | undefined,
  query: Partial<PaidOrderQuery>,
  { hasCashback, isBound }: { hasCashback: boolean; isBound: boolean },
): ResultButton[] {
  const { ordertype, isyearcard } = query
  const buttons: ResultButton[] = []
  const isPay = type === 'pay'

  // `isyearcard` must be the text 0; a query without it offers no cashback.
  if (isPay && hasCashback && isyearcard === '0' && isOf(ordertype, OrderType.Platform, OrderType.Demand))
    buttons.push({ text: '领订单返现', action: 'cashback' })
  if (isPay || type === 'transport') buttons.push({ text: '查看订单', action: 'relaunch', url: orderList(query) })
  if (isPay && !isBound) buttons.push({ text: '绑定公众号 接收服务通知', action: 'bind' })

  // A kind without a list of its own leaves `text` undefined, and no button is added.
  const [text, url] = (type && ownLists[type]) ?? []
  if (text) buttons.push({ text, action: 'open', url })
  buttons.push({ text: '返回首页', action: 'open', url: '/pages/index' })
  return buttons
}
