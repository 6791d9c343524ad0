import { Remark } from './follow'
import { boolean, flag, list, number, optional, record, text, type Read } from './reader'

/** What every home page shows about its owner. */
const Profile = record({
  /** 0 when there is nobody. */
  id: number,
  /** "hidden" when the account is not to be shown. */
  status: text,
  nickname: text,
  remark: optional(Remark),
  /** The picture for the chat, and the one for the head of the page. */
  avatar: text,
  chatavatar: text,
  bio: text,
  address: optional(record({ city: text, district: text })),
  /** How long pets have been kept, in words. */
  clearertime: text,
  /** People followed, followers, and likes received. */
  focusnum: number,
  fannum: number,
  upnum: number,
  /** 1 when the viewer follows this person. */
  isFollow: flag,
})
export interface Profile extends Read<typeof Profile> {}

/** A user as others see them. */
export const HomepageProfile = record({
  ...Profile.fields,
  /** Holds an annual card. */
  isvip: boolean,
  registereddays: number,
  /** What was spent this year, in yuan. */
  consumptionAmount: text,
  /** 1 when others may see the lists of people, and the posts. */
  isfocusfan: flag,
  ispersonaldynamic: flag,
  /** 0 when what was spent is hidden. */
  isshowyearcost: optional(flag),
})
export interface HomepageProfile extends Read<typeof HomepageProfile> {}

/** A sitter as customers see them. */
export const CourierHomepageProfile = record({
  ...Profile.fields,
  /** Mean of the reviews' stars. */
  score: number,
  /** Points of credit. */
  points: number,
  /** 0 when the place may be shown. */
  isaddress: optional(flag),
  /** From the viewer, in words. */
  distance: text,
  realnameauthentication: flag,
  jobList: list(record({ title: text })),
  /** Says that there is a licensed business. */
  businesstxt: text,
  /** How long he or she has been a sitter, in words. */
  courierservicetime1: text,
})
export interface CourierHomepageProfile extends Read<typeof CourierHomepageProfile> {}
