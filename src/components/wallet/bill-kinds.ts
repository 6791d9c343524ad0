import type { MoneyLogType } from '@/types/wallet'

interface BillKind {
  name: string
  icon: string
  colour: string
}

const kinds: Partial<Record<MoneyLogType, BillKind>> = {
  pay: { name: '商品交易', icon: 'bill-o', colour: '#2f7bd0' },
  groups: { name: '拼团', icon: 'bill-o', colour: '#d8473c' },
  recharge: { name: '充值', icon: 'balance-o', colour: '#128b96' },
  withdraw: { name: '提现', icon: 'cash-back-record-o', colour: '#d9700f' },
  refund: { name: '退款', icon: 'after-sale', colour: '#d8528a' },
  sys: { name: '系统', icon: 'setting-o', colour: '#d8473c' },
  friendpay: { name: '帮好友代付', icon: 'bill-o', colour: '#2f7bd0' },
  friendrefund: { name: '帮好友代付退款', icon: 'after-sale', colour: '#d8528a' },
}

/** Returns the name, icon and colour of a kind of bill. Unknown kinds look like system bills, but have no name. */
export const billKind = (type: MoneyLogType): BillKind => kinds[type] ?? { ...kinds.sys!, name: '' }
