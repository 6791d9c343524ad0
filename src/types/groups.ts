import { AddressRecord } from './address'
import { ShopCoupon } from './coupon'
import { TrackingNode } from './logistics'
import { OrderTimes, type OrderLineRefundStatus } from './order'
import { boolean, byName, flag, list, needed, number, optional, record, text, type Read, type Reader } from './reader'
import type { Verdict } from './review'

/** How the user buys a shop's goods: alone at the normal price, or cheaper in a team. */
export type GroupType = 'alone' | 'group'

/** How an order line was bought. The price of a "ladder" depends on the size of the team. */
export type GroupLineType = GroupType | 'ladder'

/* ---- goods ---- */

/** A possible size of a team. */
export const LadderTier = record({
  id: needed(number),
  people_num: number,
  /** The price in a team of this size, in per cent of `price`. */
  discount: number,
})
export interface LadderTier extends Read<typeof LadderTier> {}

const SoldSku = record({
  id: needed(number),
  difference: list(text),
  /** The price in a team, and the price without one. */
  price: text,
  market_price: text,
})

/** A variant of the goods. */
export const GroupSku = record({ ...SoldSku.fields, thumbnail: text })
export interface GroupSku extends Read<typeof GroupSku> {}

const UserSummary = record({ avatar: text, nickname: text })

/** A team that others can join. */
export const OpenTeam = record({
  id: needed(number),
  /** The leader of the team. */
  user: UserSummary,
  is_ladder: flag,
  /** Number of missing members. */
  groups_num: number,
  /** When the team expires. */
  validitytime: number,
  ladder_id: number,
})
export interface OpenTeam extends Read<typeof OpenTeam> {}

const GoodsComment = record({
  id: needed(number),
  user: UserSummary,
  score: number,
  content: text,
  /** Name of the chosen variant. */
  suk: text,
  images: list(text),
})

/** The `groups.type` if the page was opened for a team that the user can join. `choiceList` is that team. */
export const JOINABLE_TEAM = 2

/** A shop's goods with all details for their page. */
export const GroupGoods = record({
  id: needed(number),
  shop_id: number,
  shop_category_id: number,
  title: text,
  description: text,
  image: text,
  images: list(text),
  /** HTML. */
  content: text,
  /** The price in a team, and the price without one. */
  price: text,
  market_price: text,
  /** 1 if the goods can be bought without a team. */
  is_alone: flag,
  /** 1 if teams have one of the sizes in `groups.ladder`. */
  is_ladder: flag,
  /** The size of teams without a ladder; 0 if there are no teams. */
  people_num: number,
  /** 0 for no limit. */
  purchase_limit: number,
  /** Number of pieces bought by teams. */
  groups_num: number,
  follow: boolean,
  sales: number,
  /** The shop's live stream, if there is one. */
  isLive: optional(record({ id: needed(number) })),
  spu: list(record({ id: number, name: text, item: list(record({ name: text })) })),
  sku: list(GroupSku),
  groups: record({
    type: number,
    /** Number of people in open teams. */
    number,
    list: list(OpenTeam),
    choiceList: optional(OpenTeam),
    ladder: list(LadderTier),
  }),
  freight: record({ price: text }),
  shop: record({
    isself: number,
    /** Province and city joined by "/". */
    city: text,
    service_ids: list(record({ id: needed(number), name: text, description: text })),
    avatar: text,
    shopname: text,
    find_user: record({ fans: number }),
    score_describe: number,
    score_service: number,
    score_logistics: number,
  }),
  coupon: list(ShopCoupon),
  comment: number,
  praise: number,
  moderate: number,
  negative: number,
  comment_list: record({ figure: number, tag: byName(number), data: list(GoodsComment) }),
  shop_recommend: list(record({ id: needed(number), image: text, title: text, price: text })),
  brand: record({ name: text }),
  category_attribute: byName(text),
})
export interface GroupGoods extends Read<typeof GroupGoods> {}

/* ---- checkout ---- */

/** What the page of goods passes to the checkout. */
export interface GroupOrderDraft {
  goods_id: number
  number: number
  sku_id?: number
  /** The team to join; 0 opens a new one. */
  groups_id: number
  ladder_id: number | null
  type: GroupType
}

export const GroupPreviewProduct = record({
  id: needed(number),
  title: text,
  image: text,
  shop_category_id: number,
  number,
  freight_id: number,
  groupType: text as Reader<GroupLineType>,
  groups_id: number,
  /** The id is missing for goods without variants. */
  sku: record({ ...SoldSku.fields, id: optional(number) }),
  ladder: optional(LadderTier),
})
export interface GroupPreviewProduct extends Read<typeof GroupPreviewProduct> {}

export const GroupPreviewShop = record({
  shop_id: needed(number),
  shop_name: text,
  products: list(GroupPreviewProduct),
  coupon: list(ShopCoupon),
  /** The price without the freight. */
  order_price: needed(text),
  freight: record({ name: text, price: text }),
  /** The freight before any coupon. */
  freight_price_bak: text,
  sub_price: text,
  number,
  remarks: text,
})
export interface GroupPreviewShop extends Read<typeof GroupPreviewShop> {}

/** The prices in the checkout, with a token to create the order. */
export const GroupOrderPreview = record({
  token: needed(text),
  orderData: record({ lists: list(GroupPreviewShop), statis: record({ allnum: number, allsub: text }) }),
  addressData: optional(AddressRecord),
})
export interface GroupOrderPreview extends Read<typeof GroupOrderPreview> {}

/** The request that creates the order. It repeats the goods of the preview without prices. */
export interface GroupOrderSubmission {
  order: {
    lists: {
      shop_id: number
      remarks: string
      products: (Pick<GroupPreviewProduct, 'number' | 'freight_id' | 'groupType' | 'groups_id'> & {
        goods_id: number
        sku_id: number | undefined
        ladder_id: number
      })[]
      coupon_id: number
    }[]
    address_id: number
  }
  token: string
}

/* ---- orders ---- */

export const GroupOrderState = {
  Unpaid: 1,
  /** Paid, but the team isn't full. */
  Gathering: 2,
  Preparing: 3,
  Sent: 4,
  Received: 5,
  Completed: 6,
  Closed: 7,
} as const
export type GroupOrderState = (typeof GroupOrderState)[keyof typeof GroupOrderState]

/** A line of an order. */
export const GroupOrderGoods = record({
  id: needed(number),
  goods_id: number,
  image: text,
  title: text,
  /** Name of the chosen variant. */
  difference: text,
  number,
  /** The price of one piece, and the price of the whole line after its coupon. */
  group_price: text,
  actual_payment: text,
  group_type: text as Reader<GroupLineType>,
  /** Size of the team. */
  people_num: number,
  /** Number of the team; empty if the goods were bought without one. */
  group_no: text,
  refund_status: number as Reader<OrderLineRefundStatus>,
  /** 0 for none. */
  refund_id: number,
})
export interface GroupOrderGoods extends Read<typeof GroupOrderGoods> {}

/** The total price, the freight that it includes, and the discount by a coupon. */
const Pay = record({ price: text, freight_price: text, discount_price: text })

/** An order in a list. */
export const GroupOrderRow = record({
  id: needed(number),
  order_no: text,
  state: needed(number as Reader<GroupOrderState>),
  createtime_text: text,
  shop_id: number,
  shop: record({ shopname: text }),
  goods: list(GroupOrderGoods),
  pay: Pay,
})
export interface GroupOrderRow extends Read<typeof GroupOrderRow> {}

/** An order. `delivertime` is when the shop has sent it, `taketime` when the user has received it. */
export const GroupOrder = record({
  ...GroupOrderRow.fields,
  ...OrderTimes.fields,
  pay: record({
    ...Pay.fields,
    pay_no: text,
    /** The price without the freight. */
    order_price: text,
    actual_payment: text,
  }),
  address: record({ name: text, mobile: text, address: text, address_name: text, buildingnumber: text }),
  /** The newest step of the parcel. */
  logistics: optional(TrackingNode),
  /** 2 if a refund can include the freight. */
  freight_type: number,
  dealtime_text: text,
  /** Number of days until an unpaid order is closed, a parcel counts as received, and an order as completed. */
  config: record({ cancel: number, receiving: number, comment: number }),
})
export interface GroupOrder extends Read<typeof GroupOrder> {}

/* ---- teams ---- */

/** Open, full, expired but accepted without being full, or failed. */
export type GroupTeamState = 'start' | 'success' | 'auto' | 'fail'

export const GroupTeam = record({
  id: needed(number),
  state: needed(text as Reader<GroupTeamState>),
  people_num: number,
  group_type: text as Reader<GroupLineType>,
  /** The leader of the team. */
  user_id: number,
  user: UserSummary,
  /** Members that were added by the platform have a picture, but no account. */
  team: list(record({ id: needed(number), user_id: number, avatar: text, user: record({ avatar: text }) })),
  /** When the team expires. */
  validitytime: number,
  /** The goods that the leader of the team has bought. */
  orderGoods: record({
    id: number,
    goods_id: number,
    image: text,
    title: text,
    difference: text,
    group_price: text,
    description: text,
    market_price: text,
  }),
})
export interface GroupTeam extends Read<typeof GroupTeam> {}

/* ---- after the purchase ---- */

export const GroupLogistics = record({
  kuaidi: record({ name: text, logo: text, tel: text }),
  express_no: text,
  /** Newest first. */
  express: list(TrackingNode),
})
export interface GroupLogistics extends Read<typeof GroupLogistics> {}

/** The user's review of an order line. */
interface GroupCommentLine extends Pick<GroupOrderGoods, 'id' | 'goods_id' | 'difference' | 'image' | 'title'> {
  imgList: string[]
  comment: string
  state: Verdict
}

export interface GroupComment {
  order_id: number
  /** Scores from 1 to 5 for the description, the delivery, the speed of dispatch and the shop's service. */
  shop: { id: number; describe: number; logistics: number; service: number; deliver: number }
  goodsList: GroupCommentLine[]
}
