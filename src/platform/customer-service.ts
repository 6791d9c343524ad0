import { simulateService } from './phone/simulate'

interface ServiceSubject {
  kind: 'goods' | 'order'
  id: number
  /** For goods: the kind of service. */
  business?: string
}

/** Opens the customer service chat of an account, with the goods or the order that the user was looking at. */
export async function openCustomerService(account: string, subject?: ServiceSubject) {
  const about = subject && `${subject.kind === 'goods' ? '咨询服务' : '咨询订单'} ${subject.id}`
  await simulateService({
    service: '在线客服',
    lines: ['打开客服会话', about ?? `客服号 ${account}`],
    outcomes: { 返回: undefined },
  })
}
