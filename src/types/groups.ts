import type { ShopCoupon } from './coupon'
import type { AddressRecord } from './address'
import type { TrackingNode } from './logistics'
import type { OrderTimes } from './order'

/** How goods of a shop are bought: at their own price, or cheaper with others in a team. */
export type GroupType = 'alone' | 'group'

/** The same of a line of an order. In a "ladder" the price goes by the size of the team. */
export type GroupLineType = GroupType | 'ladder'

/* ---- goods ---- */

/** A size that teams can have. */
export interface LadderTier {
  id: number
  people_num: number
  /** The price that it brings, in per cent of the price in a team. */
  discount: number
}

/** What is sold of the goods under one choice of their specification. */
export interface GroupSku {
  id: number
  difference: string[]
  /** In a team, and alone. */
  price: string
  market_price: string
  thumbnail: string
}

/** A team that others can join. */
export interface OpenTeam {
  id: number
  /** Its leader. */
  user: { avatar: string; nickname: string }
  is_ladder: number
  /** How many are missing. */
  groups_num: number
  /** When its time is over. */
  validitytime: number
  ladder_id: number
}

interface GoodsComment {
  id: number
  user: { avatar: string; nickname: string }
  score: number
  content: string
  /** What was chosen of the goods, in words. */
  suk: string
  images: string[]
}

/** Goods of a shop with all that their page tells. */
export interface GroupGoods {
  id: number
  shop_id: number
  shop_category_id: number
  title: string
  description: string
  image: string
  images: string[]
  /** HTML. */
  content: string
  /** In a team, and alone. */
  price: string
  market_price: string
  /** 1: they are also sold one by one. */
  is_alone: number
  /** 1: their teams have one of the sizes of `groups.ladder`. */
  is_ladder: number
  /** The size of a team; 0 for goods that have none. */
  people_num: number
  /** 0 for none. */
  purchase_limit: number
  /** How many pieces teams have bought. */
  groups_num: number
  follow: boolean
  sales: number
  /** Of the shop, when it is on the air. */
  isLive: { id: number } | null
  spu: { id: number; name: string; item: { name: string }[] }[]
  sku: GroupSku[]
  groups: {
    /** 2: the team that the page was opened for can be joined; it is `choiceList` then. */
    type: number
    /** How many people are in open teams. */
    number: number
    list: OpenTeam[]
    choiceList: OpenTeam | null
    ladder: LadderTier[]
  }
  freight: { price: string }
  shop: {
    isself: number
    /** Joined by "/". */
    city: string
    service_ids: { id: number; name: string; description: string }[]
    avatar: string
    shopname: string
    find_user: { fans: number }
    score_describe: number
    score_service: number
    score_logistics: number
  }
  coupon: ShopCoupon[]
  comment: number
  praise: number
  moderate: number
  negative: number
  comment_list: { figure: number; tag: Record<string, number>; data: GoodsComment[] }
  shop_recommend: { id: number; image: string; title: string; price: string }[]
  brand: { name: string }
  category_attribute: Record<string, string>
}

/* ---- checkout ---- */

/** What the goods page hands to the checkout. */
export interface GroupOrderDraft {
  goods_id: number
  number: number
  sku_id?: number
  /** The team to join; 0 opens a new one. */
  groups_id: number
  ladder_id: number | null
  type: GroupType
}

export interface GroupPreviewProduct {
  id: number
  title: string
  image: string
  shop_category_id: number
  number: number
  freight_id: number
  groupType: GroupLineType
  groups_id: number
  sku: Omit<GroupSku, 'thumbnail'>
  ladder?: LadderTier
}

export interface GroupPreviewShop {
  shop_id: number
  shop_name: string
  products: GroupPreviewProduct[]
  coupon: ShopCoupon[]
  /** Of the goods alone. */
  order_price: string
  freight: { name: string; price: string }
  /** The freight before any coupon. */
  freight_price_bak: string
  sub_price: string
  number: number
  remarks: string
}

/** What an order would cost, with a token to make it. */
export interface GroupOrderPreview {
  token: string
  orderData: { lists: GroupPreviewShop[]; statis: { allnum: number; allsub: string } }
  addressData: AddressRecord | null
}

/** Each shop's goods as they stand in the preview, without prices: the server knows them. */
export interface GroupOrderSubmission {
  order: {
    lists: {
      shop_id: number
      remarks: string
      products: (Pick<GroupPreviewProduct, 'number' | 'freight_id' | 'groupType' | 'groups_id'> & {
        goods_id: number
        sku_id: number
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
  /** Paid; its team isn't full. */
  Gathering: 2,
  Preparing: 3,
  Sent: 4,
  Received: 5,
  Completed: 6,
  Closed: 7,
} as const
export type GroupOrderState = (typeof GroupOrderState)[keyof typeof GroupOrderState]

/** How the refund of a line stands. */
export const GroupRefundState = { None: 0, Asked: 1, Returning: 2, Done: 3, Closed: 4, Refused: 5 } as const
export type GroupRefundState = (typeof GroupRefundState)[keyof typeof GroupRefundState]

/** A line of an order. */
export interface GroupOrderGoods {
  id: number
  goods_id: number
  image: string
  title: string
  /** The chosen specification in words. */
  difference: string
  number: number
  /** What one piece has cost, and the whole line after its coupon. */
  group_price: string
  actual_payment: string
  group_type: GroupLineType
  /** The size of its team. */
  people_num: number
  /** Names its team; empty when it was bought alone. */
  group_no: string
  refund_status: GroupRefundState
  /** 0 for none. */
  refund_id: number
}

/** An order as lists show it. */
export interface GroupOrderRow {
  id: number
  state: GroupOrderState
  shop_id: number
  shop: { shopname: string }
  goods: GroupOrderGoods[]
  /** All of it, the freight in it, and what a coupon has taken off. */
  pay: { price: string; freight_price: string; discount_price: string }
}

/** `delivertime` is when the shop has sent it, `taketime` when the user has received it. */
export interface GroupOrder extends GroupOrderRow, OrderTimes {
  order_no: string
  pay: GroupOrderRow['pay'] & {
    pay_no: string
    /** Of the goods alone. */
    order_price: string
    actual_payment: string
  }
  address: { name: string; mobile: string; address: string; address_name: string }
  /** The newest step of the parcel. */
  logistics: { status: string; context: string; time: string } | null
  /** 2: a refund may include the freight. */
  freight_type: number
  dealtime_text: string
  /** After how many days an unpaid order closes, a parcel counts as received, and an order as completed. */
  config: { cancel: number; receiving: number; comment: number }
}

/* ---- teams ---- */

/** Open, full, ended without being full but sent all the same, or failed. */
export type GroupTeamState = 'start' | 'success' | 'auto' | 'fail'

export interface GroupTeam {
  id: number
  state: GroupTeamState
  people_num: number
  group_type: GroupLineType
  /** Its leader. */
  user_id: number
  user: { nickname: string; avatar: string }
  team: { id: number; user_id: number; avatar: string; user: { avatar: string } }[]
  /** When its time is over. */
  validitytime: number
  /** What its leader has bought. */
  orderGoods: Pick<GroupOrderGoods, 'id' | 'goods_id' | 'image' | 'title' | 'difference' | 'group_price'> & {
    description: string
    market_price: string
  }
}

/* ---- after the purchase ---- */

export interface GroupLogistics {
  kuaidi: { name: string; logo: string; tel: string }
  express_no: string
  /** Newest first. */
  express: (TrackingNode & { id: number })[]
}

/** What the user thinks of a line of an order. */
interface GroupCommentLine extends Pick<GroupOrderGoods, 'id' | 'goods_id' | 'difference' | 'image' | 'title'> {
  imgList: string[]
  comment: string
  /** 0 good, 1 medium, 2 bad. */
  state: 0 | 1 | 2
}

export interface GroupComment {
  order_id: number
  /** From 1 to 5: what was promised, the carrier, how fast it was sent, and the shop's manner. */
  shop: { id: number; describe: number; logistics: number; service: number; deliver: number }
  goodsList: GroupCommentLine[]
}
