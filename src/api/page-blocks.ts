import { $api } from '@/common/request/request'
import type { NewsRow } from '@/types/article'
import type { PagedResult } from '@/types/common'
import type { PageBlock } from '@/types/config'
import type { ActivityEntry, CategoryEntry, Headline } from '@/types/page-blocks'
import type { GoodsKind, GroupGoodsRow, ShopGoodsRow } from '@/types/shop-goods'

/** What the blocks of a shop's front page load. */

export const getLikes = (page: number, pages?: GoodsKind) =>
  $api.get<PagedResult<ShopGoodsRow>>({ url: '/v1/vururada/product/likes', shape: 'page', data: { page, pages } })

/** The group goods of a shop; without one those of all shops. */
export const getGroups = (shop_id = 0) =>
  $api.get<GroupGoodsRow[]>({ url: '/v1/vururada/page/groups', shape: 'list', data: { shop_id } })

export const getHeadlines = () => $api.get<Headline[]>({ url: '/v1/vururada/page/headlines', shape: 'list' })

export const getArticles = (block: PageBlock) =>
  $api.get<NewsRow[]>({ url: '/v1/vururada/page/article', shape: 'list', data: { ids: idsOf(block, 'articleLink') } })

export const getGoods = (block: PageBlock) =>
  $api.get<ShopGoodsRow[]>({ url: '/v1/vururada/page/goods', shape: 'list', data: { ids: idsOf(block, 'goodsLink') } })

export const getActivities = (block: PageBlock) =>
  $api.get<ActivityEntry[]>({ url: '/v1/vururada/page/activity', shape: 'list', data: windowOf(block) })

export const getCategories = (block: PageBlock) =>
  $api.get<CategoryEntry[]>({ url: '/v1/vururada/page/category', shape: 'list', data: windowOf(block) })

const idsOf = ({ data = [] }: PageBlock, link: string) => data.map((entry) => entry[link]).join(',')

const windowOf = ({ params, data = [] }: PageBlock) => ({ col: params?.colStyle, data: JSON.stringify(data) })
