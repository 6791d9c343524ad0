import { Remark } from './follow'
import { boolean, flag, list, number, optional, record, text, type Read } from './reader'

/** The owner's profile on every home page. */
const Profile = record({
  /** 0 if the account doesn't exist. */
  id: number,
  /** "hidden" if the account must not be shown. */
  status: text,
  nickname: text,
  remark: optional(Remark),
  /** The picture that is passed to chats, and the picture on the page. */
  avatar: text,
  chatavatar: text,
  bio: text,
  address: optional(record({ city: text, district: text })),
  /** How long the person has kept pets, as a text. */
  clearertime: text,
  /** People followed, followers, and likes received. */
  focusnum: number,
  fannum: number,
  upnum: number,
  /** 1 if the viewer follows this person. */
  isFollow: flag,
})
export interface Profile extends Read<typeof Profile> {}

/** The profile on a user's home page. */
export const HomepageProfile = record({
  ...Profile.fields,
  /** Whether the user has an annual card. */
  isvip: boolean,
  registereddays: number,
  /** The user's spending this year, in yuan. */
  consumptionAmount: text,
  /** 1 if others may see whom the user follows, and the user's posts. */
  isfocusfan: flag,
  ispersonaldynamic: flag,
  /** 0 if the spending is hidden. */
  isshowyearcost: optional(flag),
})
export interface HomepageProfile extends Read<typeof HomepageProfile> {}

/** The profile on a sitter's home page. */
export const CourierHomepageProfile = record({
  ...Profile.fields,
  /** Average number of stars in reviews. */
  score: number,
  /** Credit score. */
  points: number,
  /** 0 if the address may be shown. */
  isaddress: optional(flag),
  /** Distance from the viewer, as a text. */
  distance: text,
  realnameauthentication: flag,
  jobList: list(record({ title: text })),
  /** Not empty if the sitter has a licensed business. */
  businesstxt: text,
  /** How long the person has been a sitter, as a text. */
  courierservicetime1: text,
})
export interface CourierHomepageProfile extends Read<typeof CourierHomepageProfile> {}
