import type { ValidationRule } from '@/common/validate'
import type { FilledAccount, PayoutAccount } from '@/types/bank'

/** Names of the banks and payment apps for withdrawals by code, in the order of the forms. */
const names: Record<string, string> = {
  ALIPAY: '支付宝',
  WECHAT: '微信',
  ICBC: '工商银行',
  ABC: '农业银行',
  PSBC: '邮储银行',
  CCB: '建设银行',
  CMB: '招商银行',
  BOC: '中国银行',
  COMM: '交通银行',
  SPDB: '浦发银行',
  GDB: '广发银行',
  CMBC: '民生银行',
  PAB: '平安银行',
  CEB: '光大银行',
  CIB: '兴业银行',
  CITIC: '中信银行',
}

/** Returns whether the account belongs to a payment app. All other accounts are bank cards. */
export const isPaymentApp = (code: string) => code === 'ALIPAY' || code === 'WECHAT'

export const bankCodes = Object.keys(names).filter((code) => !isPaymentApp(code))

/** Returns the name for a code. Top-ups have it in lower case. "jssdk" is a payment in WeChat's built-in browser. */
export const bankName = (code = '') => (code === 'jssdk' ? '微信公众平台' : (names[code.toUpperCase()] ?? ''))

export const accountName = (code: string) => bankName(code) + (isPaymentApp(code) ? '账户' : '')

export const bankLogo = (code: string) => `/static/images/bank/${code}.svg`

export const cardTypeName = ({ bankCode, cardType }: Pick<PayoutAccount, 'bankCode' | 'cardType'>) =>
  isPaymentApp(bankCode) ? '' : (['储蓄卡', '信用卡'][cardType] ?? '')

/** Returns the last four digits of a number, which may contain spaces. */
export const lastFour = (account: string) => account.replace(/\s/g, '').slice(-4)

/** Returns the rule for an Alipay account, which is a phone number or an e-mail address. */
export const alipayRule = ({ cardCode }: Pick<FilledAccount, 'cardCode'>): ValidationRule => ({
  name: 'cardCode',
  type: cardCode.includes('@') ? 'email' : 'phone',
  errmsg: '请填写正确支付宝账号',
})

const appRules = (account: FilledAccount): ValidationRule[] => [
  { name: 'cardCode', type: 'required', errmsg: '请输入账号' },
  { name: 'username', type: 'required', errmsg: '请填写姓名' },
  ...(account.bankCode === 'ALIPAY' ? [alipayRule(account)] : []),
  { name: 'mobile', type: 'phone', required: true, errmsg: '请填写正确手机号' },
]

const cardRules: ValidationRule[] = [
  { name: 'bankCode', type: 'required', errmsg: '请选择银行卡' },
  { name: 'cardCode', type: 'required', errmsg: '请选择账号' },
  { name: 'username', type: 'required', errmsg: '请填写真实姓名' },
  { name: 'cardCode', type: 'lengthRange', min: 16, max: 19, errmsg: '请填写正确银行卡号' },
  { name: 'mobile', type: 'regex', regex: /^1[345789]\d{9}$/, required: true, errmsg: '请填写正确手机号' },
]

/** Returns the validation rules for an account. */
export const accountRules = (account: FilledAccount) => (isPaymentApp(account.bankCode) ? appRules(account) : cardRules)
