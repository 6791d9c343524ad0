/*
 * Answers the requests for the home page, the categories, the services with their prices, and the
 * services that sitters offer themselves. The handlers change nothing: they read ids, filters and
 * the city from the input, let the catalogue records do the search and the pricing, and shape the
 * result for the app. The city is passed along because both the offer and the prices depend on it.
 * The constants at the top fill the home page.
 */
import type { HomeIndexData } from '../../src/types/catalogue'
import { CourierServiceStatus } from '../../src/types/catalogue-goods'
import { PetDivision } from '../../src/types/follow'
import { paged, pageOf, refuse, type Input } from '../base/call'
import type { Routes } from '../records/call'
import {
  bookableGoods,
  cityCategories,
  dayPrice,
  findServices,
  goodsOfSku,
  listedGoods,
  serviceGoods,
  sitterGoods,
} from '../records/catalogue'
import { divisionOf } from '../records/homepage'
import { sitterServices } from '../records/sitter-services'

const shortcuts: HomeIndexData['nav'] = [
  { title: '上门服务', url: '/pages/service/dtdservices', icon: '/uploads/nav/feed.png' },
  { title: '服务预约', url: '/pages/service/bookservices', icon: '/uploads/nav/booking.png' },
  { title: '托运大厅', url: '/pages/petservices/product/check_hall', icon: '/uploads/nav/transport.png' },
  { title: '宠物社区', url: '/pages/apps/find/list', icon: '/uploads/nav/community.png' },
  { title: '领券中心', url: '/pages/user/coupon/tvm-list', icon: '/uploads/nav/coupon.png' },
  { title: '我要接单', url: '/pages/user/pet/professional', icon: '/uploads/nav/sitter.png' },
  { title: '会员年卡', url: '/pages/service/annualcard', icon: '/uploads/nav/card.png' },
  { title: '积分签到', url: '/pages/user/signin/signin', icon: '/uploads/nav/points.png' },
  { title: '拼团优惠', url: '/pages/apps/groups/index', icon: '/uploads/nav/groups.png' },
]

/**
 * The discount is only mentioned here. Prices come from dayPrice, so this text has to be kept in
 * step with it.
 */
const notices = [
  { desc: '长假上门喂养可以提前预约，一次约满 7 天打 95 折' },
  { desc: '伴宠师都经过实名认证，照片和视频写进服务报告' },
]

/** Users who have just booked something, with the id of the service. */
const recentOrders: [nickname: string, service: number][] = [
  ['奶茶妈妈', 1],
  ['豆包**', 11],
  ['Luna的铲屎官', 3],
  ['小**', 17],
  ['柯基本基', 4],
  ['橘座大人', 15],
  ['阿**', 22],
  ['一只胖胖', 31],
]

/**
 * The two switches count as on only for the value 1. Whatever else arrives, or nothing at all,
 * means that the search isn't narrowed by them.
 */
const readFilter = (input: Input) => ({
  cityid: input.number('cityid'),
  category: input.number('category'),
  hot: input.number('hot') === 1,
  recommended: input.number('rec') === 1,
  search: input.text('search'),
})

/**
 * The price route passes on null for a combination that can't be booked. The last route turns
 * variant ids into the ids of their services, drops those that serviceGoods doesn't find, and
 * joins the rest with commas.
 */
export const routes: Routes = {
  'GET /v1/common/index': ({ input }): HomeIndexData => ({
    IndexOrderInfo: recentOrders.slice(0, input.count('limit', 20)).flatMap(([nickname, id]) => {
      // A service that the city lacks is dropped by the empty array. The limit is applied before
      // that, so the list can be shorter: with a limit of 3 and service 11 missing, two rows
      // remain.
      const goods = serviceGoods(id, input.number('cityid'))
      return goods ? { user: { nickname }, goods: [{ title: goods.title }] } : []
    }),
    notice: notices,
    nav: shortcuts,
  }),
  'GET /v1/rededa.store.goods.category/categoryInit': ({ input }) => cityCategories(input.number('cityid')),
  'GET /v1/rededa.store.goods.category/index': ({ input }) => {
    const allCategories = cityCategories(input.number('cityid'))
    const parent = input.number('pid')
    // Without a pid, these are the top categories, otherwise the children of the given one. An
    // unknown pid gives an empty list, not an error.
    const rows = parent ? (allCategories.find(({ id }) => id === parent)?.childlist ?? []) : allCategories
    // The entries of noid are text, so the numeric ids have to be converted, or no category would
    // ever be left out.
    return rows.filter(({ id }) => !input.list('noid').includes(String(id))).map(({ id, name }) => ({ id, name }))
  },
  'GET /v1/rededa.store.goods.goods/index': ({ input }) => paged(findServices(readFilter(input)), input, 20),
  'GET /v1/rededa.store.goods.goods/detail': ({ input, origin }) => {
    const goods = bookableGoods(input.number('id'), input.number('cityid'))
    if (!goods) refuse('该服务已下架，或当前城市暂未开通')
    // The app uses the addresses of these pictures as they are, so they have to be complete.
    const similargoods = goods.similargoods.map((other) => ({ ...other, icon: `${origin}/cdn${other.icon}` }))
    // The completed addresses go into a copy. If they were written into the goods themselves, a
    // later request could put the origin in front once more.
    return { ...goods, similargoods }
  },
  'GET /v1/rededa/courier/goods/index': ({ input }) => {
    const sitter = input.number('user_id')
    const ownServices = sitterServices().filter(
      ({ user_id, status }) => user_id === sitter && status === input.number('status', CourierServiceStatus.Bookable),
    )
    // For users who aren't sitters, there is no list, not even an empty one.
    if (!ownServices.length && !(divisionOf(sitter) & PetDivision.Sitter)) return {}
    // A sitter without a matching service also gets here, and receives an empty page. The & above
    // tests a single flag, so it also holds for users who belong to further divisions.
    return pageOf(ownServices, input, ({ id }) => listedGoods(id, 'courierorder'))
  },
  'GET /v1/rededa/courier/goods/detail': ({ input }) => sitterGoods(input.number('id')) ?? refuse('当前服务不存在'),
  'GET /v1/rededa.store.goods.goods/price': ({ input }) =>
    dayPrice(input.number('goods_id'), {
      sku_id: input.number('sku_id'),
      cityid: input.number('cityid'),
      days: input.count('number', 1),
      pets: input.count('petnum', 1),
    }),
  'GET /v1/rededa.store.goods.goods/getGoodsIds': ({ input }) =>
    input
      .list('sku_id')
      .map((id) => goodsOfSku(Number(id)))
      .filter((id) => serviceGoods(id))
      .join(','),
}
