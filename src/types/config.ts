import { anything, byName, flag, list, needed, number, optional, record, text, type Read, type Reader } from './reader'

export const Advert = record({
  id: number,
  /** The part of the app that shows the advert, for example "page". */
  module: text,
  /** For example "banner". */
  type: text,
  media: text,
  /** Address of a page of the app, or a web address. */
  url: text,
})
export interface Advert extends Read<typeof Advert> {}

export const AdData = record({
  openAdverts: byName(anything),
  pageAdverts: list(Advert),
  categoryAdverts: list(Advert),
  firstAdverts: list(Advert),
  otherAdverts: list(Advert),
})
export interface AdData extends Read<typeof AdData> {}

/** A block of a page whose layout comes from the server. */
export const PageBlock = record({
  name: text,
  type: needed(text),
  style: optional(byName(anything)),
  params: optional(byName(anything)),
  /** Requests for the block's content send this back unchanged. */
  data: optional(list(anything as Reader<Record<string, unknown>>)),
})
export interface PageBlock extends Read<typeof PageBlock> {}

const CategoryName = record({ id: needed(number), name: text, image: text })

/** A category of the platform for goods of all shops. */
export const GoodsCategory = record({ ...CategoryName.fields, childlist: list(CategoryName) })
export interface GoodsCategory extends Read<typeof GoodsCategory> {}

export const HomeModules = record({
  homeModules: record({
    page: record({ style: record({ navigationBarBackgroundColor: text }) }),
    item: list(PageBlock),
  }),
  categoryModules: list(GoodsCategory),
  searchModules: list(record({ keywords: text })),
})
export interface HomeModules extends Read<typeof HomeModules> {}

export const AppStyle = record({
  user_font_color: text,
  user_bg_color: text,
  user_bg_image: text,
  user_nav_color: text,
  user_nav_image: text,
  cart_font_color: text,
  cart_nav_color: text,
  cart_nav_image: text,
  groups_font_color: text,
  groups_nav_color: text,
  groups_nav_image: text,
  category_style: text,
})
export interface AppStyle extends Read<typeof AppStyle> {}

/** Settings of the platform for all users: deadlines, shares and payment switches. */
export const PlatformRules = record({
  vuruRadaConfig: record({
    order: record({
      /** Hours after which an order is refunded if no sitter accepts it. */
      kejcrmorderrefund: number,
      /** Hours after which an order is refunded if its chosen sitter doesn't accept it. */
      order_courier_staydetermine: number,
      /** Hours until an unpaid order closes; 0 for no countdown. */
      kejcrmordercancel: number,
      orderaddtiptime: number,
      orderaddtipnum: number,
      order_apply_refund_courier_proportion: number,
    }),
    config: record({
      businesskejcrmordercancel: number,
      /** Minutes during which a chat message can be recalled. */
      im_undo_time: number,
      integral_order_lessmoney_autorefund: text,
      integral_order_integrationtime: number,
      integral_order_signofftime: number,
      integral_order_treatreturnime: number,
      integral_order_returnaddress: text,
      integral_order_returncontact: text,
      /** Method of the face check: 0 photo, 1 video. */
      verifyways: optional(number),
      wechat_scan_pay: flag,
      alipay_scan_pay: flag,
      withdrawmaxmoney: text,
      is_chat_app_download: text,
    }),
    ini: record({ name: text }),
    coupon_settings: record({ app_orders_coupon: text, app_orders_coupon_price: text }),
  }),
  extension: record({ canModifyTip: text, courierComment: text, businessComment: text }),
})
export interface PlatformRules extends Read<typeof PlatformRules> {}

export const SitterJob = record({
  id: needed(number),
  /** 1 if the user has applied for this job. */
  certification: flag,
  /** A `JobStatus`. An application without a status counts as in review. */
  jobstatus: { ...number, none: () => -1 },
})
export interface SitterJob extends Read<typeof SitterJob> {}

/** The platform's rules and information about the user. */
export const PlatformConfig = record({
  ...PlatformRules.fields,
  /** 1 if the user is registered to take orders. */
  jiedanrenguanli: flag,
  userextension: record({ savemoney: text, realname: text, idcard: text }),
  /** 1 if the user has passed the real-name check. */
  certification: optional(flag),
  jobList: list(SitterJob),
})
export interface PlatformConfig extends Read<typeof PlatformConfig> {}

/** The app's configuration: agreements, switches, reminder fees and customer service. */
export const CommonAppConfig = record({
  user_agreement: optional(number),
  domain: text,
  mp_weixin_id: text,
  user_app_android_download_url: text,
  /** Size of the package in bytes, and its SHA-256 in hexadecimal digits. */
  user_app_android_download_size: optional(number),
  user_app_android_download_sha256: optional(text),
  /** 1 if a login on another device ends this session. */
  multi_platform_login: flag,
  /** Newest version of the app. */
  version: text,
  douyin_audit_hidden: optional(flag),
  comment_switch: text,
  payreviewhidden: flag,
  order_cashback_onoff: flag,
  order_cashback_rules: text,
  order_before_coupons_onoff: flag,
  order_before_coupons_rules: text,
  huawei_privatenumber_freeremindtime: number,
  huawei_privatenumber_duration: number,
  huawei_privatenumber_remindfee: text,
  number_of_sms_alerts: number,
  number_of_sms_cost: text,
  number_of_voice_alerts: number,
  number_of_voice_cost: text,
  /** Seconds without an answer after which the staff are notified, and after which the user sees a notice. */
  kefu_noreply_user: optional(number),
  kefu_noreply_texttips: optional(number),
  chatgpt_keywords: text,
  chatgpt_number_question: number,
  tel_phone: text,
  tel_phone_display: flag,
  working_hours: text,
  aliyun_pds_domain_id: text,
})
export interface CommonAppConfig extends Read<typeof CommonAppConfig> {}
