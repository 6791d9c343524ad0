import type { AccountUser } from './account'
import type { RegionGeocode, SuggestionReply } from './map'
import type { ChatRow, FrameOf, ReadReceipt } from './chat'
import type { Likeable, LikeKind } from './common'
import type { HomepageProfile } from './homepage'
import type { JobApplicationAnswer } from './jobs'
import type { FindPost, FindUserRow } from './post'

/** App-wide events with the type of their data. */
export type AppEvents = {
  /** The service city may have changed. */
  getcityinfo: undefined
  /** The position of the chosen region was found. */
  selectAddress: RegionGeocode
  /** Suggested places for the typed text were found. */
  getSuggestionFun: SuggestionReply
  /** The service credits were loaded. */
  updateData: undefined
  userlogin: AccountUser
  /** The chosen points task can be started. */
  tocomplete: undefined
  /** The user has earned the points of a share task. */
  updateintegrallist: undefined
  /** The open chat has received a message, a recall or a read receipt. */
  onService: ChatRow | ReadReceipt
  /** The state of an order has changed. Pages that show the order reload it. */
  ordermoved: Pick<FrameOf<'order'>, 'modules_id'>
  /** The chat server is connected. Messages before this event may have been missed. */
  linked: undefined
  /** The user has followed or unfollowed somebody. */
  followed: Partial<Pick<FindUserRow, 'user_no'> & Pick<HomepageProfile, 'id'>> & Pick<HomepageProfile, 'isFollow'>
  /** The user has published a post in the community. */
  posted: undefined
  /** The user has liked or unliked a diary, a review, a dynamic or a comment. `up` is the number of likes. */
  liked: Pick<Likeable, 'id' | 'up'> & { type: LikeKind; isLike: boolean }
  /** The user has liked or unliked a post of the community. */
  postliked: Pick<FindPost, 'id' | 'isLike' | 'likes'>
  /** A post of the community no longer exists. */
  postgone: Pick<FindPost, 'id'>
  /** The user has changed their own name for another user. */
  renamed: { userid: number; name: string }
  /** The server has refused an order. Options of the form may be outdated, or used in another window. */
  orderrefused: undefined
  /** Somebody has paid with a QR code of this app. */
  onPaysuccess: FrameOf<'order'>
  onLiveMessage: FrameOf<'live'>
  updateNotice: FrameOf<'DataUpdateNoitceUser'>
  /** The recognised text of a recording. */
  vioceResult: string
  /** The list of chats was reloaded. */
  updatelist: undefined
  /** The response to a job application that required an exam. */
  questionResult: JobApplicationAnswer
}
