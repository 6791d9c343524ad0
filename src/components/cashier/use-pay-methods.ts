import { computed, reactive, ref, shallowRef } from 'vue'
import { money } from '@/common/number'
import { unseen } from '@/common/request/failure'
import { availableBalance } from '@/models/wallet'
import { paymentProviders } from '@/platform/payment'
import { useCommon } from '@/store/modules/common'
import { useUser } from '@/store/modules/user'
import type { PayWay } from '@/types/cashier'

/** A payment method as it is shown to the user. */
export interface PayMethod extends PayWay {
  name: string
  note?: string
  /** The payment service of the phone. */
  provider?: string
  disabled?: boolean
}

const apps: Record<string, PayMethod> = {
  alipay: { name: '支付宝', type: 'alipay', method: 'app', provider: 'alipay' },
  wxpay: { name: '微信支付', note: '推荐使用微信支付', type: 'wechat', method: 'app', provider: 'wxpay' },
}
const qrCodeMethod: PayMethod = { name: '支付宝二维码支付', type: 'alipay', method: 'scan' }

interface PayOptions {
  /** The amount. If given, the balance is offered too, and a method is preselected. */
  price?: () => string
  /** Offers a QR code for another phone, if the platform allows it. */
  hasCode?: boolean
  /** Offers WeChat Pay even if the platform has disabled it. */
  hasWechat?: boolean
}

export type PayMethods = ReturnType<typeof usePayMethods>

/** Returns the available payment methods and the selected one. */
export function usePayMethods({ price, hasCode, hasWechat }: PayOptions) {
  const common = useCommon()
  const user = useUser()
  const providers = shallowRef<string[]>([])
  void unseen(paymentProviders()).then((offered = []) => (providers.value = offered))

  const isEnabled = (name: 'wechat_scan_pay' | 'alipay_scan_pay') =>
    Number(common.tvmappConfig.vuruRadaConfig?.config[name]) === 1

  function balance(amount: number): PayMethod {
    const disabled = amount > availableBalance(user.money)
    const note = `${disabled ? '余额不足，' : ''}可用余额 ¥${money(availableBalance(user.money))}`
    return { name: '余额支付', note, type: 'balance', method: 'balance', disabled }
  }

  const methods = computed((): PayMethod[] => {
    const amount = price && Number(price())
    const balanceMethods = amount === undefined ? [] : [balance(amount)]
    if (amount !== undefined && amount <= 0) return balanceMethods
    const offered = providers.value.flatMap((name) => apps[name] ?? [])
    return [
      ...balanceMethods,
      ...offered.filter(({ type }) => type !== 'wechat' || hasWechat || isEnabled('wechat_scan_pay')),
      ...(hasCode && isEnabled('alipay_scan_pay') ? [qrCodeMethod] : []),
    ]
  })

  /** The name of the method that the user has tapped, or '' if it was deselected. */
  const tappedName = ref<string>()
  const chosenMethod = computed(() => {
    const ready = methods.value.filter(({ disabled }) => !disabled)
    if (tappedName.value !== undefined) return ready.find(({ name }) => name === tappedName.value)
    return price && (ready.find(({ type }) => type === 'balance') ?? ready.find(({ type }) => type === 'wechat'))
  })
  const choose = ({ name }: PayMethod) => {
    tappedName.value = chosenMethod.value?.name === name ? '' : name
  }

  return reactive({ methods, chosen: chosenMethod, choose })
}
