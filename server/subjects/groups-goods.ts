/*
 * Builds the pages of a shop's goods and of a team, and keeps the list of goods that users follow.
 * showGoods collects the goods' own fields and lets helpers add the teams, reviews, shop and
 * coupons, each read from the shared records. showTeam starts from a team and looks up its goods,
 * variant and members from there. The goods page works with a visitor, who may be a guest, whereas
 * following needs a user. The follow list is the one piece of state held here.
 */
import { JOINABLE_TEAM, type GroupGoods, type GroupTeam, type OpenTeam } from '../../src/types/groups'
import { Verdict } from '../../src/types/review'
import { groupPrice } from '../../src/models/groups'
import { paged, refuse } from '../base/call'
import { state } from '../base/world'
import { reviewTags } from '../seeds/goods-review'
import type { Call, Routes } from '../records/call'
import { goodsReviews } from '../records/goods-review'
import {
  differenceText,
  freightOf,
  goodsOf,
  laddersOf,
  purchaseLimitOf,
  skusOf,
  soldGoods,
  spuOf,
  stockOf,
} from '../records/groups-goods'
import { watchTeam } from '../records/groups-life'
import { isMember, isOpenTeam, type Team } from '../records/groups-team'
import { groupOrders, teams } from '../records/groups'
import { lives } from '../records/live'
import { faceOf, personOf } from '../records/people'
import { couponsFor } from '../records/shop-coupon'
import { countFans } from '../records/follow'
import { shopOf, roundedScore } from '../records/shop'
import { brands, goodsAttributes, groupGoodsRow, shelvesOf, shopGoods, type ShopGoods } from '../records/shop-goods'
import type { Counter } from '../records/statistics'

/** The page of a shop's goods, and the teams that buy them. */

const follows = state((): { user_id: number; goods_id: number }[] => [])

/**
 * A guest has no id, and undefined matches no row, so guests follow nothing.
 */
const isFollowed = (user: { id: number } | undefined, goods: ShopGoods) =>
  follows().some(({ user_id, goods_id }) => user_id === user?.id && goods_id === goods.id)

export const counters: Counter = (user) => ({
  dynamic: { collection: follows().filter(({ user_id }) => user_id === user.id).length },
})

/**
 * Works as a switch: the first call follows the goods and the next one stops following. The result
 * is the new state.
 */
function follow({ input, user }: Call): boolean {
  const goods = goodsOf(input.number('id'))
  const position = follows().findIndex(({ user_id, goods_id }) => user_id === user.id && goods_id === goods.id)
  if (position < 0) follows().push({ user_id: user.id, goods_id: goods.id })
  else follows().splice(position, 1)
  // The position was found before the change, so a negative one means that the goods have just
  // been added.
  return position < 0
}

/* ---- the page of the goods ---- */

const MOST_TEAMS = 10
const LATEST_REVIEWS = 3

/**
 * Needs a team with at least one member, which an open team has, since its first payment opens it
 * to others. groups_num is the number of places left: 2 people with 1 member gives 1.
 */
const openTeam = ({ id, members, tier, people_num, validitytime }: Team): OpenTeam => ({
  id,
  user: faceOf(personOf(members[0]!.user_id)),
  is_ladder: tier ? 1 : 0,
  groups_num: people_num - members.length,
  validitytime,
  ladder_id: tier?.id ?? 0,
})

/**
 * Fills the teams part of the goods page. A team asked for by a shared link is returned
 * separately, and the type tells the app whether it can be joined.
 */
function teamsOf(goods: ShopGoods, { input, visitor }: Call): GroupGoods['groups'] {
  const openTeams = teams().filter((team) => team.goods_id === goods.id && isOpenTeam(team))
  openTeams.forEach(watchTeam)
  // Leaves out the visitor's own teams, since nobody can join a team twice.
  const joinableTeams = openTeams.filter((team) => !isMember(team, visitor))
  // Searches all joinable teams and not just the ten that are listed, so a link to an older team
  // still works. A full, ended or own team isn't found, and the page then shows no chosen team.
  const askedTeam = joinableTeams.find(({ id }) => id === input.number('groups_id'))
  // The number includes members of the visitor's own teams, although the list leaves those teams
  // out. New teams are added at the end of the records, so the last ten are taken and reversed to
  // put the newest first. The filter made a new array, so reversing it leaves the records as they
  // are.
  return {
    type: askedTeam ? JOINABLE_TEAM : 1,
    number: openTeams.reduce((sum, { members }) => sum + members.length, 0),
    list: joinableTeams.slice(-MOST_TEAMS).reverse().map(openTeam),
    choiceList: askedTeam && openTeam(askedTeam),
    ladder: laddersOf(goods),
  }
}

/**
 * The totals cover all reviews of the goods, while the page itself shows just a few of them.
 */
function reviewsOf(goods: ShopGoods) {
  const reviews = goodsReviews().filter(({ goods_id }) => goods_id === goods.id)
  const count = (verdict: Verdict) => reviews.filter(({ state }) => state === verdict).length
  // A tag counts the reviews whose text contains it, so one review can count for several tags.
  // Tags with a count of 0 are dropped below.
  const tags = reviewTags.map((tag) => [tag, reviews.filter(({ content }) => content.includes(tag)).length] as const)
  return {
    comment: reviews.length,
    praise: count(Verdict.Good),
    moderate: count(Verdict.Medium),
    negative: count(Verdict.Bad),
    comment_list: {
      figure: reviews.filter(({ images }) => images.length).length,
      tag: Object.fromEntries(tags.filter(([, count]) => count)),
      data: reviews.slice(0, LATEST_REVIEWS).map(({ id, user_id, score, content, difference, images }) => ({
        id,
        user: faceOf(personOf(user_id)),
        score,
        content,
        suk: difference,
        images,
      })),
    },
  }
}

const promises = [
  { id: 1, name: '七天无理由退货', description: '签收后七天内，商品完好可以退货。' },
  { id: 2, name: '48小时内发货', description: '付款或成团后 48 小时内寄出。' },
  { id: 3, name: '正品保障', description: '品牌授权，假一赔十。' },
  { id: 4, name: '破损包赔', description: '运输中破损的商品，拍照后补发或退款。' },
]

/**
 * The fans are those of the shop owner's account, since users follow people and not shops.
 */
function shopFacts(goods: ShopGoods): GroupGoods['shop'] {
  const { user_id, isself, city, avatar, shopname, scores } = shopOf(goods)
  return {
    isself,
    city,
    service_ids: promises,
    avatar,
    shopname,
    find_user: { fans: countFans(user_id) },
    score_describe: roundedScore(scores.describe),
    score_service: roundedScore(scores.service),
    score_logistics: roundedScore(scores.logistics),
  }
}

const describe = ({ title, image, attributes }: ShopGoods) =>
  `<p>${title}。${attributes[0]}可用，由商家直接发货。</p><img src="${image}"><p>请存放在阴凉干燥处。宠物初次使用时，请留意它的反应。</p>`

/** Returns the text of shared links. */
const invitation = (people: number) => `${people}人拼团，一起买更划算`

function showGoods(call: Call): GroupGoods {
  const goods = goodsOf(call.input.number('id'))
  const { id, shop_id, shop_category_id, title, image, price, market_price, people_num, groups_num, sales } = goods
  // Goods without options get an empty variant list. The app can then order with a sku_id of 0,
  // and the checkout picks the single variant.
  const spu = spuOf(goods)
  // For goods with sizes the page gives 0 as people_num, because the number of people depends on
  // the chosen size.
  const isLadder = laddersOf(goods).length > 0
  const live = lives().find(({ user_id, isUp }) => isUp && user_id === shopOf(goods).user_id)
  // Goods that can't be bought in teams show their price as the market price too, so no saving
  // appears. The two extra pictures follow from the id and stay within 1 to 8: id 3 gives 4 and 7.
  // Attributes are matched to their names by position, so both lists must keep the same order.
  return {
    id,
    shop_id,
    shop_category_id,
    title,
    description: people_num ? invitation(people_num) : '萌宠好物，商家直发',
    image,
    images: [image, ...[0, 3].map((other) => `/uploads/scene/${((id + other) % 8) + 1}.png`)],
    content: describe(goods),
    price,
    market_price: people_num ? market_price : price,
    is_alone: 1,
    is_ladder: isLadder ? 1 : 0,
    people_num: isLadder ? 0 : people_num,
    purchase_limit: purchaseLimitOf(goods),
    groups_num,
    follow: isFollowed(call.visitor, goods),
    sales,
    isLive: live && { id: live.id },
    spu,
    sku: spu.length ? skusOf(goods) : [],
    groups: teamsOf(goods, call),
    freight: { price: freightOf(shop_id).price },
    shop: shopFacts(goods),
    coupon: couponsFor(call.visitor, { shop_id, shelves: [shop_category_id] }),
    ...reviewsOf(goods),
    shop_recommend: shopGoods()
      .filter((other) => other.shop_id === shop_id && other !== goods)
      .slice(0, 6)
      .map(({ id, image, title, price }) => ({ id, image, title, price })),
    brand: { name: brands.find(({ id }) => id === goods.brand_id)?.name ?? '' },
    category_attribute: Object.fromEntries(goodsAttributes.map(({ name }, at) => [name, goods.attributes[at] ?? ''])),
  }
}

/* ---- teams ---- */

function showTeam({ input }: Call): GroupTeam {
  // The id in the request is the team's group_no, not its numeric id.
  const team = teams().find(({ group_no }) => group_no === input.text('id')) ?? refuse('拼团不存在')
  // This comes before the fields are read, so the answer shows the team as this call leaves it.
  watchTeam(team)
  const { id, state, people_num, tier, members, validitytime, goods_id, sku_id, group_no } = team
  const goods = soldGoods(goods_id)
  const sku = skusOf(goods).find((sku) => sku.id === sku_id)!
  // Takes the first order line of the team, whoever bought it. Without one, the id below is 0.
  const line = groupOrders()
    .flatMap(({ goods }) => goods)
    .find((line) => line.group_no === group_no)
  // The first member is the leader. A team whose first order is unpaid has no members, so the
  // leader is then 0.
  const leader = members[0]?.user_id ?? 0
  const group_type = tier ? 'ladder' : 'group'
  return {
    id,
    state,
    people_num,
    group_type,
    user_id: leader,
    user: faceOf(personOf(leader)),
    team: members.map(({ user_id }, at) => {
      const { avatar } = faceOf(personOf(user_id))
      // Makes an id for each row from the team and the position: the second member of team 5 gets
      // 501. These ids stay distinct as long as a team has no more than 100 members.
      return { id: id * 100 + at, user_id, avatar, user: { avatar } }
    }),
    validitytime,
    orderGoods: {
      id: line?.id ?? 0,
      goods_id,
      image: goods.image,
      title: goods.title,
      description: invitation(people_num),
      difference: differenceText(sku),
      group_price: groupPrice(sku, group_type, tier),
      market_price: sku.market_price,
    },
  }
}

/** Lists goods that can be bought in teams, from one category or from all. */
function recommend({ input }: Call) {
  // One category can stand for several shelves, so the goods are compared with a list. They are
  // filtered before paging, which keeps the pages full and leaves out goods without teams.
  const shelves = shelvesOf(input.number('cid'))
  return paged(
    shopGoods()
      .filter(({ people_num, shop_category_id }) => people_num && shelves.includes(shop_category_id))
      .map(groupGoodsRow),
    input,
  )
}

export const routes: Routes = {
  'GET /v1/vururada/groups/product/goods': showGoods,
  'GET /v1/vururada/groups/product/stock': ({ input }) => stockOf(input.number('sku_id')),
  'POST /v1/vururada/groups/product/follow': follow,
  'GET /v1/vururada/groups/product/recommend': recommend,
  'GET /v1/vururada/groups/team/getGroupsDetails': showTeam,
}
