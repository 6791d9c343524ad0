/*
 * Lets shops broadcast and lets viewers watch, like and comment, on top of the broadcasts kept in
 * `records/live`. Routes for broadcasters go through `broadcastingShop` or `ownLive`, which
 * confine them to the user's own shop and broadcasts, while viewers' routes look a broadcast up by
 * its id. `startLive` answers with the address for sending the film, and `enter` with the room and
 * the address for playing it. New goods and likes are written to the shared `Live` object first
 * and then announced to its viewers.
 */
import { mostLetters } from '../../src/common/limits'
import type { LiveData, LiveRoom } from '../../src/types/live'
import type { ShopSummary } from '../../src/types/post'
import { nextId, refuse, MessageOnly, type Input } from '../base/call'
import { ownPicture } from '../base/uploads'
import type { Account } from '../records/account'
import type { Needs, Routes } from '../records/call'
import { refuseFlood } from '../records/flood'
import { isFollowing } from '../records/follow'
import {
  addLiveComment,
  endLive,
  enterLive,
  leaveLive,
  lives,
  onlineOf,
  startLive,
  sendToViewers,
  type Live,
} from '../records/live'
import { visibleText } from '../records/account-names'
import { authorFace } from '../records/post-author'
import { ownShop } from '../records/shop'
import { goodsRow, shopGoods } from '../records/shop-goods'

/** How many of the last comments a new viewer gets. */
const KNOWN_COMMENTS = 20

/** Returns the user's shop, and refuses users who can't broadcast. */
function broadcastingShop(user: Account) {
  // Having a shop isn't enough: `islive` must be set too, and each case has its own message.
  const shop = ownShop(user.id) ?? refuse('您还没有店铺，入驻后可申请直播')
  return shop.islive ? shop : refuse('您的店铺还没有开通直播')
}

const findLive = (input: Input): Live => lives().find(({ id }) => id === input.number('id')) ?? refuse('直播已结束')

/**
 * Returns undefined instead of refusing, because a missing broadcast is an error for `cloud`, but
 * not for `startLive` or `unload`.
 */
const ownLive = (user: Account, isSelected: (live: Live) => boolean) =>
  lives().find((live) => live.user_id === user.id && isSelected(live))

/** Reads the ids of goods from the user's shop, and requires at least `least` of them. */
function readGoods(user: Account, input: Input, least: number): number[] {
  const { id: shop_id } = broadcastingShop(user)
  // Duplicates go before the count, so goods 13 and 13 are one item and too few for a start.
  // Converting first makes `'13'` and 13 equal; text that isn't a number becomes NaN, which
  // matches no goods and is refused.
  const ids = [...new Set(input.list('goods_ids').map(Number))]
  if (ids.length < least) refuse(`直播商品至少${least}件`)
  const isOwn = (id: number) => shopGoods().some((goods) => goods.id === id && goods.shop_id === shop_id)
  // A single foreign or unknown id refuses the whole list.
  return ids.every(isOwn) ? ids : refuse('只能选择自己店铺的商品')
}

function liveRoom(live: Live, user: Account, origin: string): LiveRoom {
  const { id, liveid, content, image, isUp, like, film, stream, goods_ids, comments } = live
  const { user_no, user: owner, shop } = authorFace(live.user_id, user)
  // A broadcast with a `film` plays that file; any other must have a `stream`, whose path is read
  // without a check. Of 50 comments, the viewer gets the 31st to the 50th, in their stored order.
  return {
    id,
    liveid,
    content,
    image,
    state: isUp ? 1 : 0,
    playurl: origin + (film ? `/cdn/uploads/video/${film}.mp4` : stream!.playPath),
    like,
    online: onlineOf(live),
    user_no,
    user: owner,
    shop: shop!,
    isFollow: isFollowing(user, live.user_id),
    goods: shopGoods()
      .filter((goods) => goods_ids.includes(goods.id))
      .map(goodsRow),
    comments: comments.slice(-KNOWN_COMMENTS),
  }
}

export const needs: Needs = {
  'POST /v1/vururada/live/startLive': 'content image goods_ids',
  'GET /v1/vururada/live/unload': 'group type',
}

export const routes: Routes = {
  'GET /v1/vururada/live/getIsLive': ({ user }): ShopSummary => {
    const { id, avatar, shopname } = broadcastingShop(user)
    return { id, avatar, shopname }
  },

  'GET /v1/vururada/live/goods': ({ user }) => {
    const { id } = broadcastingShop(user)
    return shopGoods()
      .filter(({ shop_id }) => shop_id === id)
      .map(goodsRow)
  },

  'POST /v1/vururada/live/startLive': ({ input, user, origin }): LiveData => {
    // All input is checked before the former broadcast is touched, so a refused request doesn't
    // end it.
    const goods_ids = readGoods(user, input, 2)
    const content = input.text('content', mostLetters.liveTitle, '直播标题')
    // Catches titles made only of invisible characters, which aren't empty as strings.
    if (!visibleText(content)) refuse('直播标题不能为空')
    const image = ownPicture(user, input.text('image'))
    const former = ownLive(user, () => true)
    // A broadcast that is on air blocks a new one. One without a running stream is ended, so that
    // the user doesn't own two.
    if (former?.isUp) refuse('店铺正在直播，请先结束上一场')
    if (former) endLive(former)
    const { id, liveid, stream } = startLive(user, { content, image, goods_ids })
    // Only the leading `http` is replaced, so `https` turns into `wss` and `http` into `ws`.
    return { id, liveid, pushurl: origin.replace(/^http/, 'ws') + stream!.pushPath }
  },

  'GET /v1/vururada/live/cloud': ({ input, user }) => {
    const goods_ids = readGoods(user, input, 1)
    const live = ownLive(user, ({ id }) => id === input.number('id')) ?? refuse('直播已结束')
    live.goods_ids = goods_ids
    // Tells viewers only that the goods have changed, not which goods there are now.
    sendToViewers(live, { type: 'goods' })
    return new MessageOnly('商品已同步')
  },

  'GET /v1/vururada/live/like': ({ input, user }) => {
    const live = findLive(input)
    // Must come before the count, so that refused likes don't add to it.
    refuseFlood(user, 'heart')
    live.like += 1
    sendToViewers(live, { type: 'count' })
  },

  'GET /v1/vururada/live/unload': ({ input, user }) => {
    // `group` holds the `liveid`, not the numeric `id` that the other routes use.
    const live = ownLive(user, ({ liveid }) => liveid === input.text('group'))
    if (live) endLive(live)
  },

  'POST /v1/vururada/live/enter': ({ input, user, origin }) => {
    const live = findLive(input)
    // Entering first makes the viewer part of the `online` number in the room that is returned.
    enterLive(live, user, input.text('window'))
    return liveRoom(live, user, origin)
  },
  'POST /v1/vururada/live/leave': ({ input, user }) => {
    // Doesn't refuse if the broadcast is gone, since viewers may close their window after its end.
    const live = lives().find(({ id }) => id === input.number('id'))
    if (live) leaveLive(live, user.id, input.text('window'))
  },
  'POST /v1/vururada/live/comment': ({ input, user }) => {
    const live = findLive(input)
    // An empty comment is refused before the flood check is reached.
    const content = input.text('content', mostLetters.liveComment, '评论') || refuse('请输入评论内容')
    refuseFlood(user)
    addLiveComment(live, { id: nextId(), nickname: user.nickname, content })
  },
}
