import type { AccountUser } from './account'
import type { RegionGeocode, SuggestionReply } from './map'
import type { ChatRow, FrameOf, ReadMark } from './chat'
import type { Likeable, LikeKind } from './common'
import type { HomepageProfile } from './homepage'
import type { JobApplicationAnswer } from './jobs'
import type { FindPost, FindUserRow } from './post'

/** App-wide events and what they carry. */
export type AppEvents = {
  /** The service city may have changed. */
  getcityinfo: undefined
  /** The region that was picked, with its position. */
  selectAddress: RegionGeocode
  /** Places for what is being typed. */
  getSuggestionFun: SuggestionReply
  /** The service credits were loaded. */
  updateData: undefined
  userlogin: AccountUser
  /** The chosen points task can be carried out. */
  tocomplete: undefined
  /** A share task has brought its points. */
  updateintegrallist: undefined
  /** A message, a recall or a read mark for the open chat. */
  onService: ChatRow | ReadMark
  /** An order has moved on: pages that show it follow. */
  ordermoved: Pick<FrameOf<'order'>, 'modules_id'>
  /** The server tells of everything from now on. What has happened before may have been missed. */
  linked: undefined
  /** The user follows somebody from now on, or no longer. */
  followed: Partial<Pick<FindUserRow, 'user_no'> & Pick<HomepageProfile, 'id'>> & Pick<HomepageProfile, 'isFollow'>
  /** The user has published a post in the community. */
  posted: undefined
  /** The user likes a diary, a review, a dynamic or a comment from now on, or no longer. `up` counts its likes. */
  liked: Pick<Likeable, 'id' | 'up'> & { type: LikeKind; isLike: boolean }
  /** The user likes a post of the community from now on, or no longer. */
  postliked: Pick<FindPost, 'id' | 'isLike' | 'likes'>
  /** A post of the community is there no more. */
  postgone: Pick<FindPost, 'id'>
  /** The user has given somebody another name. */
  renamed: { userid: number; name: string }
  /** A form's order was refused: what the form offers may be gone, or used in another window. */
  orderrefused: undefined
  /** Somebody has paid by a code that this app shows. */
  onPaysuccess: FrameOf<'order'>
  onLiveMessage: FrameOf<'live'>
  updateNotice: FrameOf<'DataUpdateNoitceUser'>
  /** The text that was recognised in a recording. */
  vioceResult: string
  /** The list of chats has been loaded anew. */
  updatelist: undefined
  /** The server's answer to the application that an exam was taken for. */
  questionResult: JobApplicationAnswer
}
