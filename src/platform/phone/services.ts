/**
 * Gives a service its icon and colour by its display name, with a general look for names that
 * aren't listed.
 */
interface ServiceLook {
  icon: string
  colour: string
}

/**
 * The keys have to match the name passed to `serviceLook` character for character: `微信` gives the
 * green `wechat` icon, while an unlisted name gets `apps-o` in the colour of the `Tovimo` entry.
 * `permissions.ts` and `sharing.ts` spell their service names the same way.
 */
const looks: Record<string, ServiceLook> = {
  Tovimo: { icon: 'like', colour: '#f07c82' },
  微信: { icon: 'wechat', colour: '#07c160' },
  微信支付: { icon: 'wechat-pay', colour: '#07c160' },
  微信小程序: { icon: 'miniprogram-o', colour: '#07c160' },
  余额: { icon: 'balance-o', colour: '#f0883e' },
  支付宝: { icon: 'alipay', colour: '#1677ff' },
  新浪微博: { icon: 'weibo', colour: '#e6162d' },
  QQ: { icon: 'qq', colour: '#12b7f5' },
  小米账号: { icon: 'user-circle-o', colour: '#ff6900' },
  'Apple ID': { icon: 'user-circle-o', colour: '#3a3a3c' },
  电话: { icon: 'phone', colour: '#34c759' },
  地图: { icon: 'location', colour: '#0a84ff' },
  语音输入: { icon: 'volume', colour: '#ff9f0a' },
  人脸检测: { icon: 'smile', colour: '#5e5ce6' },
  应用商店: { icon: 'bag', colour: '#0a84ff' },
  系统设置: { icon: 'setting', colour: '#8e8e93' },
  短信: { icon: 'chat', colour: '#34c759' },
  邮件: { icon: 'envelop-o', colour: '#0a84ff' },
}

/** Returns the icon and colour of a service. */
export const serviceLook = (name: string): ServiceLook => looks[name] ?? { icon: 'apps-o', colour: '#f07c82' }
