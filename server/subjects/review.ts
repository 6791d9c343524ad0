import type { ReviewTag } from '../../src/types/review'
import { paged, refuse } from '../base/call'
import type { Routes } from '../records/call'
import { courierReview, isGood, reviews, type Review } from '../records/review'

const tags: Record<Exclude<ReviewTag, ''>, (review: Review) => boolean> = {
  good: isGood,
  pertinent: ({ score }) => score === 3,
  poor: ({ score }) => score < 3,
  figure: ({ images }) => images.length > 0,
}

const isTag = (tag: string): tag is keyof typeof tags => Object.hasOwn(tags, tag)

function statistics(all: Review[]) {
  const count = (tag: keyof typeof tags) => all.filter(tags[tag]).length
  const good = count('good')
  return {
    rate: all.length ? Math.round((good / all.length) * 100) : 0,
    good,
    pertinent: count('pertinent'),
    poor: count('poor'),
    figure: count('figure'),
    total: all.length,
  }
}

export const routes: Routes = {
  'GET /v1/rededa.store.goods.goods/commentCourier': ({ input, visitor }) => {
    const goods = input.number('id')
    const sitter = input.number('courieruser_id')
    const all = reviews().filter(
      ({ goods_id, courier_id }) => (!goods || goods_id === goods) && (!sitter || courier_id === sitter),
    )
    const tag = input.text('tag')
    const { data, ...page } = paged(isTag(tag) ? all.filter(tags[tag]) : all, input)
    return {
      comment: { ...page, data: data.map((review) => courierReview(review, visitor)) },
      statistics: statistics(all),
    }
  },
  'GET /v1/rededa.store.goods.goods/commentCourierDetail': ({ input, visitor }) => {
    const review = reviews().find(({ id }) => id === input.number('id')) ?? refuse('该评价已删除')
    const { user: UserArr, ...shown } = courierReview(review, visitor)
    return { ...shown, UserArr }
  },
}
