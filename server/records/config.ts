import type { PlatformConfig } from '../../src/types/config'
import { state } from '../base/world'
import { RECALL_MINUTES } from './chat'

/** How many reminders of a silent chat partner are free each day, and what further ones cost. */
export const reminderFees = {
  number_of_sms_alerts: 3,
  number_of_sms_cost: '0.10',
  number_of_voice_alerts: 1,
  number_of_voice_cost: '0.30',
  huawei_privatenumber_freeremindtime: 3,
  /** The longest call, in minutes. */
  huawei_privatenumber_duration: 10,
  huawei_privatenumber_remindfee: '0.50',
}

/** The platform's rules for orders, payments and messages. */
export const vuruRadaConfig = state((): PlatformConfig['vuruRadaConfig'] => ({
  order: {
    kejcrmorderrefund: 6,
    order_courier_staydetermine: 6,
    kejcrmordercancel: 1,
    orderaddtiptime: 1,
    orderaddtipnum: 1,
    order_apply_refund_courier_proportion: 0.3,
  },
  config: {
    businesskejcrmordercancel: 24,
    im_undo_time: RECALL_MINUTES,
    // No refund without a return, however low the price, because the goods have cost points as well.
    integral_order_lessmoney_autorefund: '0.00',
    integral_order_integrationtime: 2,
    integral_order_signofftime: 7,
    integral_order_treatreturnime: 7,
    integral_order_returnaddress: '上海市青浦区华新镇华志路 1488 号 3 号仓 Tovimo 售后部',
    integral_order_returncontact: '李师傅 021-59790126',
    verifyways: 1,
    wechat_scan_pay: 1,
    alipay_scan_pay: 1,
    withdrawmaxmoney: '500.00',
    is_chat_app_download: 'Y',
  },
  ini: { name: 'Tovimo' },
  coupon_settings: { app_orders_coupon: 'Y', app_orders_coupon_price: '20' },
}))
