/*
 * Requests the content of front-page blocks. Calls that take a `PageBlock` turn its own entries
 * into the request: article and goods blocks send a comma-separated list of ids, while activity
 * and category blocks send the column style and their entries as JSON. The other calls don't
 * depend on a block.
 */
import { $api } from '@/common/request/request'
import { NewsRow } from '@/types/article'
import { paged } from '@/types/common'
import type { PageBlock } from '@/types/config'
import { ActivityEntry, CategoryEntry, Headline } from '@/types/page-blocks'
import { list } from '@/types/reader'
import { GroupGoodsRow, ShopGoodsRow, type GoodsKind } from '@/types/shop-goods'

/** The content of the blocks on a shop's front page. */

export const getLikes = (page: number, pages?: GoodsKind) =>
  $api.get({ url: '/v1/vururada/product/likes', reads: paged(ShopGoodsRow), data: { page, pages } })

/** Returns the goods that teams can buy, of one shop or of all shops (0). */
export const getGroups = (shop_id = 0) =>
  $api.get({ url: '/v1/vururada/page/groups', reads: list(GroupGoodsRow), data: { shop_id } })

export const getHeadlines = () => $api.get({ url: '/v1/vururada/page/headlines', reads: list(Headline) })

export const getArticles = (block: PageBlock) =>
  $api.get({ url: '/v1/vururada/page/article', reads: list(NewsRow), data: { ids: idsOf(block, 'articleLink') } })

export const getGoods = (block: PageBlock) =>
  $api.get({ url: '/v1/vururada/page/goods', reads: list(ShopGoodsRow), data: { ids: idsOf(block, 'goodsLink') } })

export const getActivities = (block: PageBlock) =>
  $api.get({ url: '/v1/vururada/page/activity', reads: list(ActivityEntry), data: windowOf(block) })

export const getCategories = (block: PageBlock) =>
  $api.get({ url: '/v1/vururada/page/category', reads: list(CategoryEntry), data: windowOf(block) })

/**
 * `link` is the key that holds the id in each entry. Entries 4 and 9 give "4,9"; an entry without
 * the key leaves an empty slot, as in "4,", and a block without `data` gives "".
 */
const idsOf = ({ data = [] }: PageBlock, link: string) => data.map((entry) => entry[link]).join(',')

/**
 * A block without `data` sends the text "[]", and one without `params` has an undefined `col`.
 */
const windowOf = ({ params, data = [] }: PageBlock) => ({ col: params?.colStyle, data: JSON.stringify(data) })
