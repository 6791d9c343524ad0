/*
 * Supplies the blocks of a shop page with goods, articles, headlines and categories. The
 * merchant's settings arrive with the request as ids or grid entries, and `recordsOf` looks up the
 * current records for them, so a block shows today's price and not a stored one. Ids without a
 * record are skipped and don't fail the request.
 */
import type { ActivityEntry, CategoryEntry, Headline } from '../../src/types/page-blocks'
import { paged, type Input } from '../base/call'
import { news } from '../records/article'
import type { Routes } from '../records/call'
import { goodsRow, groupGoodsRow, shopCategories, shopGoods } from '../records/shop-goods'

/** Returns the records with these ids, in the order of the ids. Missing records are left out. */
const recordsOf = <Row extends { id: number }>(rows: readonly Row[], ids: readonly string[]) =>
  ids.flatMap((id) => rows.filter((row) => row.id === Number(id)))

/** Returns the entries that the merchant has put into a grid. An incomplete last row is left out. */
function gridEntries(input: Input) {
  // Seven entries in three columns leave a remainder of 1, so six are kept. Two entries in three
  // columns are both kept, since cutting the only row would empty the block.
  const entries = input.records('data')
  const columns = input.count('col', 1)
  return entries.length > columns ? entries.slice(0, entries.length - (entries.length % columns)) : entries
}

const bestSold = () => shopGoods().sort((one, other) => other.sales - one.sales)

/**
 * Grids are trimmed before their records are looked up. An entry whose record is gone still counts
 * towards the rows, so six entries in three columns can yield five results.
 */
export const routes: Routes = {
  'GET /v1/vururada/product/likes': ({ input }) => {
    const inGroups = input.text('pages') === 'groups'
    const likedGoods = inGroups ? bestSold().filter(({ people_num }) => people_num) : bestSold()
    return paged(likedGoods.map(goodsRow), input)
  },

  'GET /v1/vururada/page/groups': ({ input }) => {
    // Without a shop id, or with 0, the group offers of all shops are returned.
    const shop = input.number('shop_id')
    return shopGoods()
      .filter(({ people_num, shop_id }) => people_num && (!shop || shop_id === shop))
      .map(groupGoodsRow)
  },
  'GET /v1/vururada/page/article': ({ input }) =>
    recordsOf(
      news().map(({ row }) => row),
      input.list('ids'),
    ),
  'GET /v1/vururada/page/goods': ({ input }) => recordsOf(shopGoods(), input.list('ids')).map(goodsRow),
  'GET /v1/vururada/page/headlines': (): Headline[] =>
    news()
      .slice(0, 5)
      .map(({ row: { id, title, flag_text } }) => ({ id, title, flag_text })),

  'GET /v1/vururada/page/activity': ({ input }): ActivityEntry[] =>
    gridEntries(input).flatMap((entry) =>
      recordsOf(shopGoods(), [entry.text('activityLink')]).map((goods) => ({
        type: entry.text('activityType'),
        id: goods.id,
        title: entry.text('title') || goods.title,
        desc: goods.people_num ? `${goods.people_num}人团 ¥${goods.price}` : `¥${goods.price}`,
        image: goods.image,
      })),
    ),
  'GET /v1/vururada/page/category': ({ input }): CategoryEntry[] =>
    recordsOf(
      shopCategories(),
      gridEntries(input).map((entry) => entry.text('categoryLink')),
    ).map(({ id, shop_id, name, image }) => ({ id, shop_id, name, image })),
}
