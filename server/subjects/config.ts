/*
 * Supplies what the app loads at its start: banners, colours, home page modules, and the settings
 * of the platform, plus the Android download. Most of it is constant. Addresses depend on the host
 * of the request, and one of the two `init` responses depends on the visitor, who may not be
 * logged in. The size and hash in the settings are derived from the same bytes that the download
 * sends, so the app can verify what it received.
 */
import { createHash } from 'node:crypto'
import type { AdData, Advert, AppStyle, CommonAppConfig, HomeModules, PlatformConfig } from '../../src/types/config'
import { streamOf } from '../base/file-response'
import { DRIVE_DOMAIN } from '../outside/drive'
import type { Call, Routes } from '../records/call'
import { moneySaved } from '../records/cards'
import { reminderFees, vuruRadaConfig } from '../records/config'
import { isOrderTaker, jobsOf } from '../records/jobs'
import { goodsCategories } from '../records/shop-goods'

/**
 * Builds the picture's path from the module: `annual-card` in the module `other` becomes
 * /uploads/strip/annual-card.png, while `summer` in `page` becomes /uploads/banner/summer.png. An
 * empty `url` makes a banner without a destination.
 */
const banner = (id: number, module: string, picture: string, url: string): Advert => ({
  id,
  module,
  type: 'banner',
  // The banners of the module `other` have less height.
  media: `/uploads/${module === 'other' ? 'strip' : 'banner'}/${picture}.png`,
  url,
})

/**
 * Grouped by the place where the banners appear. The ids are unique across the groups, so a new
 * banner needs one that no group uses.
 */
const adverts: AdData = {
  openAdverts: {},
  pageAdverts: [
    banner(1, 'page', 'welcome', '/pages/service/bookservices'),
    banner(2, 'page', 'summer', ''),
    banner(9, 'page', 'spring-festival', ''),
    banner(3, 'page', 'safety', '/pages/user/certificate'),
  ],
  categoryAdverts: [banner(4, 'category', 'transport', '/pages/petservices/product/check_hall')],
  firstAdverts: [banner(5, 'first', 'new-user', '/pages/user/coupon/tvm-list?newuser=1')],
  otherAdverts: [
    banner(6, 'other', 'new-user', '/pages/user/coupon/tvm-list?newuser=1'),
    banner(7, 'other', 'annual-card', '/pages/service/annualcard'),
    banner(8, 'other', 'transport', '/pages/petservices/product/check_hall'),
  ],
}

const themeColour = '#f07c82'

/**
 * A function, not a constant, so that each response contains the categories as they are at that
 * moment.
 */
const modulesData = (): HomeModules => ({
  homeModules: {
    page: { style: { navigationBarBackgroundColor: themeColour } },
    item: [{ name: '轮播广告', type: 'advertBanner', style: {}, params: { height: '160px' }, data: [] }],
  },
  categoryModules: goodsCategories(),
  searchModules: ['猫粮', '冻干', '牵引绳', '猫砂'].map((keywords) => ({ keywords })),
})

const appStyle: AppStyle = {
  user_font_color: 'dark',
  user_bg_color: '#fbdcdd',
  user_bg_image: '/uploads/image/user_bg.png',
  user_nav_color: '#fbdcdd',
  user_nav_image: '',
  cart_font_color: 'dark',
  cart_nav_color: '#ffffff',
  cart_nav_image: '',
  groups_font_color: 'light',
  // Dark enough for white texts.
  groups_nav_color: '#d63a50',
  groups_nav_image: '',
  category_style: '1',
}

/** Stands for the app's package, and has nothing but its size. */
const androidBytes = Buffer.alloc(24_000_000, 'Tovimo')
/**
 * Computed once when the module loads, since hashing 24 million bytes for each request would be
 * wasteful. The bytes never change afterwards.
 */
const androidHash = createHash('sha256').update(androidBytes).digest('hex')
/**
 * A blob knows its size and can be streamed repeatedly, so each download gets a stream of its own.
 */
const androidPackage = new Blob([androidBytes])

/**
 * Takes the host from the request, so the app keeps talking to the address it was opened with. The
 * download address has to match the route below.
 */
const appConfig = (origin: string): CommonAppConfig => ({
  user_agreement: 1,
  domain: origin,
  mp_weixin_id: 'gh_7a2c51e0b9d4',
  user_app_android_download_url: `${origin}/api/download/android`,
  user_app_android_download_size: androidPackage.size,
  user_app_android_download_sha256: androidHash,
  multi_platform_login: 1,
  version: '1.2.38',
  douyin_audit_hidden: 0,
  comment_switch: 'Y',
  payreviewhidden: 0,
  order_cashback_onoff: 1,
  order_cashback_rules:
    '订单支付后把链接分享给好友，3 位新用户通过链接注册并为您助力后，即可领取该订单实付金额 5% 的返现，最高 20 元。\n每位新用户只能助力一次，请在倒计时结束前领取。\n返现在订单完成后存入余额，次卡在全部用完后存入；已退款的部分不返现。',
  order_before_coupons_onoff: 1,
  order_before_coupons_rules:
    '把链接分享给好友，3 位新用户通过链接注册并为您助力后，即可领取一张专享优惠券。\n每位新用户只能助力一次，请在倒计时结束前领取。\n优惠券领取后 7 天内有效。',
  ...reminderFees,
  kefu_noreply_user: 60,
  kefu_noreply_texttips: 180,
  chatgpt_keywords: '喂养|疫苗|驱虫|绝育|呕吐|拉稀|掉毛|训练',
  chatgpt_number_question: 4,
  tel_phone: '400-820-1126',
  tel_phone_display: 1,
  working_hours: '9:00-21:00',
  aliyun_pds_domain_id: DRIVE_DOMAIN,
})

/**
 * The part of the settings that depends on the visitor. Without a login there are neutral values:
 * no name, and 0 for the certification.
 */
const platformConfig = ({ visitor }: Call): PlatformConfig => ({
  vuruRadaConfig: vuruRadaConfig(),
  jiedanrenguanli: isOrderTaker(visitor) ? 1 : 0,
  extension: {
    canModifyTip: '修改后的上门时间会立即通知伴宠师，确定保存吗？',
    courierComment: '评价发布后可以修改一次，请如实描述服务过程',
    businessComment: '评价发布后可以修改一次，请如实描述托运过程',
  },
  userextension: { savemoney: moneySaved(visitor), realname: visitor?.kejcrmuser.realname ?? '', idcard: '' },
  certification: visitor?.kejcrmuser.realnameauthentication ?? 0,
  jobList: jobsOf(visitor),
})

/**
 * The two `init` paths are separate requests with different contents under the same key,
 * `appConfig`. The length of the download is set explicitly because a stream doesn't reveal it.
 */
export const routes: Routes = {
  'GET /download/android': () =>
    new Response(streamOf(androidPackage), {
      headers: {
        'Content-Type': 'application/vnd.android.package-archive',
        'Content-Length': String(androidPackage.size),
      },
    }),
  'GET /v2/common/adverts': () => ({ data: adverts }),
  'GET /v1/vururada/common/init': ({ origin }) => ({
    appConfig: appConfig(origin),
    appStyle,
    modulesData: modulesData(),
  }),
  'GET /v1/common/init': (call) => ({ appConfig: platformConfig(call) }),
}
