/** Sample requests for cities with few published requests. */

export interface SampleRequest {
  id: number
  cityid: number
  minutes: number
  /** Codes of districts. */
  from: number
  /**
   * Codes start with the same two digits within one region here, so `from` and `to` can be
   * compared by prefix.
   */
  to: number
  /**
   * Weights are text, so '5.0' keeps its decimal.
   */
  pets: { category: string; bodyweight: string }[]
  /**
   * `ways` holds the titles of the ways of shipping, while `Business.ways` in the other seed holds
   * their ids.
   */
  offers: { businessname: string; score: number; ways: string[] }[]
}

const cat = (bodyweight: string) => ({ category: '猫', bodyweight })
const dog = (bodyweight: string) => ({ category: '狗', bodyweight })

/**
 * Samples 1, 4 and 7 share this very array, and the slices share its offer objects, so a change to
 * one offer shows up in several samples.
 */
const offers: SampleRequest['offers'] = [
  { businessname: '星途宠物托运', score: 4.7, ways: ['专车', '空运'] },
  { businessname: '暖爪专车', score: 4.5, ways: ['专车'] },
  { businessname: '蓝天有氧舱', score: 4.9, ways: ['空运'] },
]

/**
 * Rows with the same `cityid` have a `from` code with the same first two digits, such as 31 for
 * city 1, and a new row should keep to that. An empty `offers` list, as in sample 3, is a valid
 * case.
 */
export const seededSamples: SampleRequest[] = [
  { id: 1, cityid: 1, minutes: 35, from: 310115, to: 510104, pets: [cat('4.2')], offers },
  { id: 2, cityid: 1, minutes: 220, from: 310106, to: 440305, pets: [dog('8.5')], offers: offers.slice(0, 2) },
  { id: 3, cityid: 1, minutes: 2900, from: 310112, to: 330106, pets: [cat('3.8'), cat('5.0')], offers: [] },
  { id: 4, cityid: 2, minutes: 50, from: 110105, to: 310115, pets: [dog('12.0')], offers },
  { id: 5, cityid: 2, minutes: 400, from: 110108, to: 510107, pets: [cat('4.6')], offers: offers.slice(1) },
  { id: 6, cityid: 3, minutes: 90, from: 330106, to: 110105, pets: [cat('5.3')], offers: offers.slice(0, 1) },
  { id: 7, cityid: 6, minutes: 140, from: 510107, to: 440106, pets: [dog('6.8')], offers },
]
