import { callFunction } from './cloud'
import { cancelled, PhoneFailure, UNKNOWN_OUTCOME } from './phone-failure'
import { simulateService } from './phone/simulate'

const names: Record<string, string> = { alipay: '支付宝', wxpay: '微信支付' }

/** Returns the payment services of this phone. */
export const paymentProviders = async () => Object.keys(names)

function readOrder(order: unknown): { amount?: string; subject?: string } {
  try {
    return Object(typeof order === 'string' ? JSON.parse(order) : order) as { amount?: string; subject?: string }
  } catch {
    throw new PhoneFailure('订单信息有误')
  }
}

/** Pays an order that the server has created at the payment service, as JSON or an object. Resolves once it is paid. */
export async function requestPayment(provider: string, order: unknown) {
  const service = names[provider]
  if (!service) throw new PhoneFailure('手机未安装该支付应用')
  const { amount = '', subject = '' } = readOrder(order)
  const outcome = await simulateService({
    service,
    lines: [`¥${amount}`, subject, '收款方：Tovimo'],
    outcomes: { 确认付款: 'paid', 付款后未返回: 'silent', 付款失败: 'failed', 取消付款: 'cancelled' },
  })
  if (outcome === 'cancelled') throw cancelled('用户取消支付')
  if (outcome === 'failed') throw new PhoneFailure('支付未完成，请检查付款账户')
  await callFunction('pay', { order })
  // The user paid, but closed the payment app before it reported the result.
  if (outcome === 'silent') throw new PhoneFailure('没有收到支付结果', UNKNOWN_OUTCOME)
}
