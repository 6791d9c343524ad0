/*
 * Keeps the reviews of shop goods in one list, seeded from texts and extended at the front. Goods
 * get the texts of their category and those without one; the other seeded values follow from the
 * goods' id and the text's position, not from chance.
 */
import type { Verdict } from '../../src/types/review'
import { nextId } from '../base/call'
import { DAY, now } from '../base/time'
import { state } from '../base/world'
import { goodsReviewTexts } from '../seeds/goods-review'
import { differenceText, skusOf } from './groups-goods'
import { members } from './people'
import { verdictOf } from './review'
import { seededGoods } from './shop-goods'

/** A buyer's review of goods from a shop. */
interface GoodsReview {
  id: number
  goods_id: number
  user_id: number
  createtime: number
  score: number
  /**
   * Derived from the score for seeded reviews; `addGoodsReview` stores what its caller passes.
   */
  state: Verdict
  content: string
  /** The variant of the goods that was bought, in words. */
  difference: string
  images: string[]
}

/** Newest first. The two newest goods have no reviews yet. */
export const goodsReviews = state((): GoodsReview[] =>
  seededGoods.slice(0, -2).flatMap((goods) =>
    goodsReviewTexts
      .filter(([category]) => !category || category === goods.shop_category_id)
      .map(([, score, content], at) => {
        // Reviews take the variants in turn: with three variants, the fifth text (`at` 4) gets the
        // second.
        const skus = skusOf(goods)
        // For goods 5 and `at` 2, the id is 502 and the age 6 + 1 + 1 = 8 days. Ids stay unique up
        // to 100 texts per goods.
        return {
          id: goods.id * 100 + at,
          goods_id: goods.id,
          user_id: members[(goods.id * 5 + at * 3) % members.length]!.id,
          createtime: now() - (at * 3 + (goods.id % 4) + 1) * DAY,
          score,
          state: verdictOf(score),
          content,
          difference: differenceText(skus[at % skus.length]!),
          images: at % 3 ? [] : [goods.image, `/uploads/scene/${((goods.id + at) % 8) + 1}.png`],
        }
      }),
  ),
)

export function addGoodsReview(review: Omit<GoodsReview, 'id' | 'createtime'>) {
  // Adding at the front keeps the newest review first.
  goodsReviews().unshift({ id: nextId(), createtime: now(), ...review })
}
