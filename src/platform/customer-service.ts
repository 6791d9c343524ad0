import { playOutside } from './phone/outside'

interface ServiceSubject {
  kind: 'goods' | 'order'
  id: number
  /** For goods: their line of business. */
  business?: string
}

/** Opens the messenger's own customer service for an account, about what the user was looking at. */
export async function openCustomerService(account: string, subject?: ServiceSubject) {
  const about = subject && `${subject.kind === 'goods' ? '咨询服务' : '咨询订单'} ${subject.id}`
  await playOutside({
    service: '在线客服',
    asked: ['打开客服会话', about ?? `客服号 ${account}`],
    outcomes: { 返回: undefined },
  })
}
