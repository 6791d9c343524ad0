/*
 * Supplies the fixed data for pet transports: what a customer can choose, which carriers exist and
 * what other users have asked for. The tables refer to each other by number, as a carrier's `ways`
 * and `best` are ids from `shippingWays`. Basket ids come from the position in the list, so a
 * title inserted in the middle renumbers those after it. The ids of the other options are written
 * out and don't depend on their order.
 */
import type { TransportAddedService, TransportOption } from '../../src/types/transport'

/** The options for transports, the carriers, and requests of other users. */

export const basketSizes: TransportOption[] = [
  '小号 48×32×30cm（5kg以内）',
  '中号 60×40×40cm（5-10kg）',
  '大号 80×56×60cm（10-25kg）',
  '特大号 100×68×75cm（25kg以上）',
  '自备航空箱',
].map((title, at) => ({ id: at + 1, title }))

/** The ways of shipping, with their base price and the price per kilometre. */
export const shippingWays: (TransportOption & { start: number; perKilometre: number })[] = [
  { id: 1, title: '空运', start: 380, perKilometre: 0.18 },
  { id: 2, title: '专车', start: 280, perKilometre: 0.6 },
  { id: 3, title: '高铁', start: 260, perKilometre: 0.15 },
]

/**
 * The charge text alone decides whether a service is free. With '押金可退' the result is 'charge' and
 * that text; without a third argument it is 'free' and '免费', as for service 5.
 */
const addedService = (id: number, title: string, ischarge_text = ''): TransportAddedService => ({
  id,
  title,
  ischarge: ischarge_text ? 'charge' : 'free',
  ischarge_text: ischarge_text || '免费',
})

/**
 * The ids run down from 9 to 5, so an id can't be derived from the position in this list.
 */
export const addedServices: TransportAddedService[] = [
  addedService(9, '上门接宠', '按距离计费'),
  addedService(8, '送宠到家', '按距离计费'),
  addedService(7, '代办检疫证明', '按当地标准收费'),
  addedService(6, '航空箱租用', '押金可退'),
  addedService(5, '途中报平安'),
]

/** A carrier's profile, ways of shipping and price level. */
export interface Business {
  id: number
  score: number
  /**
   * Several tags in one string, separated by an ASCII comma without a space.
   */
  tags: string
  /**
   * Ids from `shippingWays`, so [2, 3] means 专车 and 高铁.
   */
  ways: number[]
  rate: number
  /** Id of the recommended way of shipping. */
  best: number
}

/**
 * Each `best` also occurs in the `ways` of the same carrier, and an edit of either field must keep
 * that true.
 */
export const businesses: Business[] = [
  { id: 3001, score: 4.8, tags: '持证运营,全程汇报', ways: [1, 2], rate: 1, best: 2 },
  { id: 3002, score: 4.6, tags: '恒温专车,每三小时报平安', ways: [2, 3], rate: 0.92, best: 2 },
  { id: 3003, score: 4.9, tags: '有氧舱航班,专人陪护', ways: [1], rate: 1.12, best: 1 },
  { id: 3004, score: 4.3, tags: '价格实惠', ways: [1, 3], rate: 0.86, best: 3 },
]

/** Provinces that no carrier serves. */
export const farProvinces = ['西藏自治区', '新疆维吾尔自治区', '台湾省', '香港特别行政区', '澳门特别行政区']

/**
 * A tuple keeps the rows below short, but the order counts: category first, then the weight as
 * text.
 */
type Traveller = [category: '猫' | '狗', bodyweight: string]

/** Published requests of other users. `minutes` is their age. */
export const publishedRequests: {
  /**
   * Each member from 3 to 20 has exactly one request here.
   */
  member: number
  /**
   * The rows go from the youngest to the oldest, from 4 minutes to 12,000, which is 8 days and 8
   * hours.
   */
  minutes: number
  /**
   * Agrees with the first two digits of `from`: 1 goes with 31, 2 with 11, 3 with 33 and 6 with
   * 51.
   */
  cityid: number
  from: number
  to: number
  pets: Traveller[]
}[] = [
  { member: 3, minutes: 4, cityid: 1, from: 310115, to: 510107, pets: [['猫', '4.5']] },
  { member: 4, minutes: 17, cityid: 1, from: 310112, to: 110105, pets: [['狗', '9.8']] },
  {
    member: 5,
    minutes: 46,
    cityid: 1,
    from: 310107,
    to: 440106,
    pets: [
      ['猫', '3.9'],
      ['猫', '5.1'],
    ],
  },
  { member: 6, minutes: 80, cityid: 2, from: 110108, to: 310104, pets: [['狗', '28.5']] },
  { member: 7, minutes: 125, cityid: 1, from: 310104, to: 430104, pets: [['狗', '6.2']] },
  { member: 8, minutes: 190, cityid: 1, from: 310117, to: 610113, pets: [['猫', '4.0']] },
  { member: 9, minutes: 260, cityid: 3, from: 330106, to: 350203, pets: [['猫', '6.3']] },
  { member: 10, minutes: 345, cityid: 1, from: 310109, to: 510104, pets: [['狗', '12.4']] },
  { member: 11, minutes: 480, cityid: 1, from: 310106, to: 540102, pets: [['狗', '31.0']] },
  { member: 12, minutes: 610, cityid: 6, from: 510105, to: 310115, pets: [['猫', '3.6']] },
  { member: 13, minutes: 900, cityid: 1, from: 310110, to: 420106, pets: [['猫', '5.5']] },
  { member: 14, minutes: 1260, cityid: 1, from: 310115, to: 500103, pets: [['狗', '7.7']] },
  { member: 15, minutes: 2100, cityid: 1, from: 310105, to: 510108, pets: [['猫', '4.8']] },
  { member: 16, minutes: 3300, cityid: 1, from: 310112, to: 210202, pets: [['狗', '22.0']] },
  { member: 17, minutes: 4700, cityid: 1, from: 310113, to: 440305, pets: [['猫', '4.2']] },
  { member: 18, minutes: 6400, cityid: 1, from: 310104, to: 530102, pets: [['狗', '5.9']] },
  { member: 19, minutes: 8900, cityid: 1, from: 310115, to: 510107, pets: [['猫', '5.0']] },
  { member: 20, minutes: 12_000, cityid: 1, from: 310106, to: 330106, pets: [['狗', '10.6']] },
]
