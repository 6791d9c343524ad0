import { DAY, timeLeftText } from '@/common/time'
import {
  GroupOrderState,
  type GroupLineType,
  type GroupOrder,
  type GroupOrderGoods,
  type GroupOrderRow,
} from '@/types/groups'

/** Texts and buttons for the states of shop orders. */

const { Unpaid, Gathering, Preparing, Sent, Received, Completed, Closed } = GroupOrderState

export type GroupOrderAction =
  'open' | 'address' | 'cancel' | 'pay' | 'contact' | 'team' | 'logistics' | 'confirm' | 'comment' | 'delete'

interface Button {
  action: GroupOrderAction
  text: string
  /** Whether the button performs the next step of the order. */
  isNext?: boolean
}

interface View {
  /** The name of the state: `tip` in lists, `title` on the page of the order. */
  tip: string
  title: string
  /** Returns what happens next, or when the order ended. */
  next: (order: GroupOrder) => string
  buttons: Button[]
}

const timeLeft = (since: number, days: number, ending: string) => {
  const text = timeLeftText(since + days * DAY)
  return text && text + ending
}

const address: Button = { action: 'address', text: '修改地址' }
const contact: Button = { action: 'contact', text: '联系商家' }
const team: Button = { action: 'team', text: '查看拼团' }
const logistics: Button = { action: 'logistics', text: '查看物流' }

const views: Record<GroupOrderState, View> = {
  [Unpaid]: {
    tip: '等待支付',
    title: '等待您付款',
    next: ({ createtime, config }) => timeLeft(createtime, config.cancel, '自动关闭订单'),
    buttons: [address, { action: 'cancel', text: '取消拼团' }, { action: 'pay', text: '立即支付', isNext: true }],
  },
  [Gathering]: {
    tip: '等待分享成团',
    title: '拼团中',
    next: () => '等待分享成团',
    buttons: [contact, { action: 'team', text: '邀请参团', isNext: true }],
  },
  [Preparing]: {
    tip: '等待卖家发货',
    title: '待发货',
    next: () => '等待卖家发货',
    buttons: [contact, team, address],
  },
  [Sent]: {
    tip: '卖家已发货',
    title: '待收货',
    next: ({ delivertime, config }) => timeLeft(delivertime, config.receiving, '自动确认收货'),
    buttons: [logistics, team, { action: 'confirm', text: '确认收货', isNext: true }],
  },
  [Received]: {
    tip: '交易成功',
    title: '待评论',
    next: ({ taketime, config }) => timeLeft(taketime, config.comment, '自动评论'),
    buttons: [logistics, team, { action: 'comment', text: '评论订单', isNext: true }],
  },
  [Completed]: { tip: '已完成', title: '订单已完成', next: ({ dealtime_text }) => dealtime_text, buttons: [] },
  [Closed]: { tip: '订单已关闭', title: '交易关闭', next: () => '订单已取消', buttons: [] },
}

const unknown: View = { tip: '', title: '', next: () => '', buttons: [] }

export const groupOrderView = ({ state }: Pick<GroupOrderRow, 'state'>) => views[state] ?? unknown

export const groupOrderTabs = [
  { title: '全部', state: 0 },
  { title: '待支付', state: Unpaid },
  { title: '待成团', state: Gathering },
  { title: '待发货', state: Preparing },
  { title: '待收货', state: Sent },
  { title: '待评论', state: Received },
] as const

/** Returns the buttons of an order. Orders without a team have no button for it. */
export const groupOrderButtons = (order: GroupOrderRow) =>
  groupOrderView(order).buttons.filter(({ action }) => action !== 'team' || hasTeam(order.goods[0]))

export const hasTeam = (line?: Pick<GroupOrderGoods, 'group_type'>) => line?.group_type !== 'alone'

const kinds: Partial<Record<GroupLineType, (people: number) => string>> = {
  alone: () => '直购',
  group: (people) => `${people}人团`,
  ladder: (people) => `${people}人阶梯`,
}
export const kindText = ({ group_type, people_num }: GroupOrderGoods) => kinds[group_type]?.(people_num)

/** Returns whether an event with this id is about the order, or about the refund of one of its lines. */
export const isAboutOrder = ({ id, goods }: GroupOrderRow, number: number | string) =>
  [id, ...goods.map(({ refund_id }) => refund_id)].includes(Number(number))

/** Returns whether the order is paid and not closed. Its lines can then be refunded, even after a review. */
export const isBought = ({ state }: Pick<GroupOrderRow, 'state'>) => state !== Unpaid && state !== Closed

/** The carriers' status text for a delivered parcel. */
export const DELIVERED = '签收'

/** Returns whether the parcel can be tracked. */
export const hasTracking = ({ state }: Pick<GroupOrderRow, 'state'>) =>
  state === Sent || state === Received || state === Completed

/** Returns the order as a chat card. */
export function groupOrderCard({ id, goods: [first], pay, order_no }: GroupOrderRow) {
  return { id, text: first?.title ?? '', url: first?.image ?? '', price: pay.price, order_no, isgroups: 1 as const }
}
