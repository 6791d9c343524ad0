/*
 * Turns a publishing request into a stored post that becomes visible after a delay. The addData
 * route picks a function from kinds, which checks pictures or film, text and goods before it calls
 * addPost, so a refused request leaves no post behind. The stored post starts as 'examine' or
 * 'transcoding', and a timer set by publishLater decides its final state. boughtGoods serves two
 * routes, so the goods offered for choice follow the same rule as the goods that readGoods
 * accepts.
 */
import { MAX_GOODS } from '../../src/models/post'
import { isBought } from '../../src/models/groups-order'
import { paged, refuse, MessageOnly, type Input } from '../base/call'
import { ownPictures } from '../base/uploads'
import { later } from '../base/world'
import { reserveFilm, storedFilm } from '../outside/films'
import type { Account } from '../records/account'
import type { Needs, Routes } from '../records/call'
import { refuseFlood } from '../records/flood'
import { groupOrders } from '../records/groups'
import { addPost, plainText, postGoods, type Post } from '../records/post'

/** Publishes posts in the community. */

/** In characters, including the HTML tags, which may be longer than the text itself. */
const LONGEST_CONTENT = 20_000
const MOST_PICTURES = 18

const REVIEW_SECONDS = 20
const TRANSCODING_SECONDS = 15

/** Returns the goods that the user has paid for and not returned. */
function boughtGoods(user: Account) {
  // Dropped goods are left out line by line, so the other lines of the same order still count.
  const lines = groupOrders()
    .filter((order) => order.user_id === user.id && isBought(order))
    .flatMap(({ goods }) => goods.filter(({ isDropped }) => !isDropped))
  return postGoods(lines.map(({ goods_id }) => goods_id))
}

/**
 * Returns at least one and at most MAX_GOODS different ids. Duplicates go before the counting, so
 * 3, 3, 5 counts as two goods.
 */
function readGoods(input: Input, user: Account): number[] {
  const ids = [...new Set(input.list('goods_ids').map(Number))]
  if (!ids.length) refuse('至少选择一个商品')
  if (ids.length > MAX_GOODS) refuse(`最多选择 ${MAX_GOODS} 个商品`)
  const bought = boughtGoods(user)
  // An entry that isn't a number has become NaN, which equals no id, so it is refused here like
  // goods that weren't bought. One such id refuses the whole list.
  return ids.every((id) => bought.some((goods) => goods.id === id)) ? ids : refuse('只能选择购买过的商品')
}

/**
 * Returns the content as it was sent. The stripped copy serves only to find out whether anything
 * readable remains, so a text of spaces and &nbsp; is refused with the message in empty.
 */
function readContent(input: Input, empty: string): string {
  const content = input.text('content', LONGEST_CONTENT)
  return plainText(content).replaceAll(/&nbsp;|\s/g, '') ? content : refuse(empty)
}

/** Publishes a post after some seconds. A post that contains 驳回 is refused, so that refusals can be tried out. */
const publishLater = (post: Post, seconds: number) =>
  later(seconds, () => {
    // Runs when the delay is over and changes the object that was passed in, so callers hand over
    // what addPost returned and not their draft.
    post.state = post.content.includes('驳回') ? 'hazard' : 'normal'
  })

const kinds = {
  want(input: Input, user: Account) {
    const images = ownPictures(user, input.list('images'), { most: MOST_PICTURES })
    if (!images.length) refuse('至少添加一张图片')
    const post = { content: readContent(input, '请编辑种草详情~'), images, goods_ids: readGoods(input, user) }
    publishLater(addPost({ ...post, user_id: user.id, type: 'want', state: 'examine' }), REVIEW_SECONDS)
  },
  video(input: Input, user: Account) {
    const url = storedFilm(user, input.text('video_id')) ?? refuse('请上传视频')
    const content = readContent(input, '请编辑视频标题~')
    const goods_ids = readGoods(input, user)
    // Stored before it has a cover, because the cover's number comes from the new id: id 59 gives
    // 59 % 30 + 1 = 30, and id 60 gives 1.
    const post = addPost({ content, goods_ids, user_id: user.id, type: 'video', state: 'transcoding' })
    // The server can't take a picture from a film, so the cover is a drawing.
    const cover_url = `/uploads/scene/${(post.id % 30) + 1}.png`
    Object.assign(post, { images: [cover_url], video: { cover_url, url } })
    publishLater(post, TRANSCODING_SECONDS)
  },
}
/**
 * Looks at own keys only, so a type such as "toString", which each object inherits, isn't taken
 * for a kind.
 */
const isKind = (type: string): type is keyof typeof kinds => Object.hasOwn(kinds, type)

export const needs: Needs = {
  'GET /v1/vururada/video/getUploadProof': 'name',
  'POST /v1/vururada/find/find/addData': 'type content goods_ids images',
}

export const routes: Routes = {
  'GET /v1/vururada/video/getUploadProof': ({ user, origin }) => reserveFilm(user, origin),

  'GET /v1/vururada/order/getBuyList': ({ user, input }) => paged(boughtGoods(user), input),

  'POST /v1/vururada/find/find/addData': ({ input, user }) => {
    const type = input.text('type')
    if (!isKind(type)) refuse('请重新打开页面，选择要发布的内容')
    // Comes after the check of the type and before anything is stored, so a refusal here creates
    // no post.
    refuseFlood(user)
    kinds[type](input, user)
    return new MessageOnly('发布成功')
  },
}
