/** Some server paths by a short name. All other paths are part of their calls. */

export const AccountApiPaths = {
  login: '/v1/rededa/login/login',
  scoreLog: '/v1/rededa/user/user/scoreLog',
  caselistindex: '/v1/official/official_list_case_show/index',
  caselistdetail: '/v1/official/official_list_case_show/detail',
  official_category: '/v1/official/official_category/detail',
  official_category_index: '/v1/official/official_category/index',
  bindwechat: '/v1/rededa/kejcrmuser/bindwechat',
} as const

/**
 * A dotted name such as `rededa.store.goods.goods` is a single segment of the path, so its dots
 * can't be swapped for slashes. `as const` gives each value its exact string as type.
 */
export const ServiceApiPaths = {
  goodscategory: '/v1/rededa.store.goods.category/index',
  goodsgoodscategoryInit: '/v1/rededa.store.goods.category/categoryInit',
  goodsindex: '/v1/rededa.store.goods.goods/index',
  goodsdetail: '/v1/rededa.store.goods.goods/detail',
  goodsaddedindex: '/v1/rededa.store.goods.goodsadded/index',
  getservicealllist: '/v1/rededa.store.order.service/getservicealllist',
  getorderinfo: '/v1/rededa.store.order.order/getorderinfo',
  makeappointment: '/v1/rededa.store.order.order/makeappointment',
  addorder: '/v1/rededa.store.order.order/addorder',
} as const

/**
 * `routes.test.ts` skips exports that aren't functions, so a path in these objects is checked only
 * through a call that requests it.
 */
export const CommonApiPaths = {
  checksitecity: '/v1/common/checksitecity',
  upload: '/v1/common/upload',
  init: '/v1/common/init',
} as const

/**
 * `pet.ts` builds its calls on these paths. It chooses `templateinfoadd` for a pet without an id
 * and `templateinfoedit` otherwise, and sends `source` to `getfieldshtml` but `sources` to the
 * others.
 */
export const FormTemplateApiPaths = {
  templateindex: '/v1/rededa.template/index',
  getfieldshtml: '/v1/rededa.templatefields/getfieldshtml',
  templateinfoindex: '/v1/rededa.templateinfo/index',
  templateinfodetail: '/v1/rededa.templateinfo/detail',
  templateinfoadd: '/v1/rededa.templateinfo/add',
  templateinfoedit: '/v1/rededa.templateinfo/edit',
  templateinfodel: '/v1/rededa.templateinfo/del',
} as const

/**
 * Read-only for the type checker, but not frozen at run time.
 */
export const SiteCityApiPaths = {
  sitecity: '/v1/rededa/sitecity/index',
} as const
