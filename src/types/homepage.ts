/** What every home page shows of whoever it belongs to. */
export interface Profile {
  id: number
  /** "hidden" when the account is not to be shown. */
  status: string
  nickname: string
  /** The name that the viewer has given this person; an empty list for none. */
  remark: { name: string } | []
  /** For the chat, and for the head of the page. */
  avatar: string
  chatavatar: string
  bio: string
  /** Nothing, or an empty list, when there is none. */
  address: { city: string; district: string } | [] | null
  /** How long pets have been kept, in words. */
  clearertime: string
  /** People followed, followers, and likes received. */
  focusnum: number
  fannum: number
  upnum: number
  /** 1 when the viewer follows this person. */
  isFollow: 0 | 1
}

/** A user as others see them. */
export interface HomepageProfile extends Profile {
  /** Holds an annual card. */
  isvip: boolean
  registereddays: number
  /** What was spent this year, in yuan. */
  consumptionAmount: string
  /** 1 when others may see the lists of people, the posts, and what was spent. */
  isfocusfan: 0 | 1
  ispersonaldynamic: 0 | 1
  isshowyearcost: 0 | 1
}

/** A sitter as customers see them. */
export interface CourierHomepageProfile extends Profile {
  /** Mean of the reviews' stars. */
  score: number
  /** Points of credit. */
  points: number
  /** 0 when the place may be shown. */
  isaddress: 0 | 1
  /** From the viewer, in words. */
  distance: string
  realnameauthentication: 0 | 1
  jobList: { title: string }[]
  /** Says that there is a licensed business. */
  businesstxt: string
  /** How long he or she has been a sitter, in words. */
  courierservicetime1: string
}
