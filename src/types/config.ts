export interface Advert {
  id: number
  /** Where it shows, for example "page". */
  module: string
  /** For example "banner". */
  type: string
  media: string
  /** A page's address or a web address. */
  url: string
}

export interface AdData {
  openAdverts: Partial<Advert>
  pageAdverts: Advert[]
  categoryAdverts: Advert[]
  firstAdverts: Advert[]
  otherAdverts: Advert[]
}

/** A block that the server lays out on a page. */
export interface PageBlock {
  name?: string
  type: string
  style?: Record<string, unknown>
  params?: Record<string, unknown>
  data?: Record<string, unknown>[]
}

/** A category of the platform for goods of all shops. */
export interface GoodsCategory {
  id: number
  name: string
  image?: string
  childlist?: GoodsCategory[]
}

export interface HomeModules {
  homeModules: { page?: { style?: { navigationBarBackgroundColor?: string } }; item?: PageBlock[] }
  categoryModules: GoodsCategory[]
  searchModules: { keywords: string }[]
}

export type AppStyle = Partial<
  Record<
    | 'user_font_color'
    | 'user_bg_color'
    | 'user_bg_image'
    | 'user_nav_color'
    | 'user_nav_image'
    | 'cart_font_color'
    | 'cart_nav_color'
    | 'cart_nav_image'
    | 'groups_font_color'
    | 'groups_nav_color'
    | 'groups_nav_image'
    | 'category_style',
    string
  >
>

/** The platform's configuration: deadlines, shares, payment switches and the user's certifications. */
export interface PlatformConfig {
  vuruRadaConfig: {
    order: {
      /** Hours within which an order that no sitter accepts is refunded. */
      kejcrmorderrefund: number
      /** The same for an order placed with a chosen sitter. */
      order_courier_staydetermine: number
      /** Hours until an unpaid order closes; 0 for no countdown. */
      kejcrmordercancel: number
      orderaddtiptime: number
      orderaddtipnum: number
      order_apply_refund_courier_proportion: number
    }
    config: {
      businesskejcrmordercancel: number
      /** Minutes during which a chat message can be recalled. */
      im_undo_time: number
      integral_order_lessmoney_autorefund: string
      integral_order_integrationtime: number
      integral_order_signofftime: number
      integral_order_treatreturnime: number
      integral_order_returnaddress: string
      integral_order_returncontact: string
      /** Way of the face check: 0 photo, 1 video. */
      verifyways: number
      wechat_scan_pay: number
      alipay_scan_pay: number
      withdrawmaxmoney: string
      is_chat_app_download: string
    }
    ini: { name: string }
    coupon_settings: { app_orders_coupon: string; app_orders_coupon_price: string }
  }
  /** 1 for a registered order taker. */
  jiedanrenguanli: number
  extension: { canModifyTip: string; courierComment: string; businessComment: string }
  userextension: { savemoney: string; realname: string; idcard: string }
  /** 1 when the user has passed the real-name check. */
  certification: number
  jobList: SitterJob[]
}

export interface SitterJob {
  id: number
  /** 1 when the user has applied for this job. */
  certification: number
  jobstatus: number
}

/** The app's configuration: agreements, switches, reminder fees and customer service. */
export interface CommonAppConfig {
  user_agreement: number
  privacy_protection: number
  domain: string
  mp_weixin_id: string
  user_app_android_download_url: string
  /** Size of the package in bytes, and its SHA-256 in hexadecimal digits. */
  user_app_android_download_size?: number
  user_app_android_download_sha256?: string
  /** 1: a login on another device ends this session. */
  multi_platform_login: number
  /** Newest version of the app. */
  version?: string
  douyin_audit_hidden: number
  comment_switch: string
  payreviewhidden: number
  order_cashback_onoff: number
  order_cashback_rules: string
  order_before_coupons_onoff: number
  order_before_coupons_rules: string
  huawei_privatenumber_freeremindtime: number
  huawei_privatenumber_duration: number
  huawei_privatenumber_remindfee: string
  number_of_sms_alerts: number
  number_of_sms_cost: string
  number_of_voice_alerts: number
  number_of_voice_cost: string
  /** Seconds of silence after which the staff are told, and after which the user is. */
  kefu_noreply_user: number
  kefu_noreply_texttips: number
  chatgpt_keywords: string
  chatgpt_number_question: number
  tel_phone: string
  tel_phone_display: number
  working_hours: string
  aliyun_pds_domain_id: string
}
