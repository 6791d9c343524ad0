/** The community: what its accounts publish, and who they are. */

/** What a post is. Users publish "want" and "video"; "new" and "activity" are of shops. */
export type FindPostType = 'new' | 'want' | 'show' | 'activity' | 'video' | 'live'

/** Only what is "normal" can be opened, and only its author sees anything else. */
export type FindPostState = 'normal' | 'publish' | 'examine' | 'hazard' | 'transcoding' | 'screenshot'

export interface ShopFace {
  id: number
  avatar: string
  shopname: string
}

export interface PostGoods {
  id: number
  image: string
  title: string
  price: string
}

export interface FindPost {
  id: number
  type: FindPostType
  type_text: string
  state: FindPostState
  /** The author's account number. */
  user_no: string
  user: { id: number; avatar: string; nickname: string }
  /** The author is this shop. */
  shop: ShopFace | null
  /** HTML; of a video its title. */
  content: string
  /** The first one is the cover, of videos too. */
  images: string[]
  /** `url` is the film's path on the CDN, once it can be played. */
  video: { cover_url: string; url?: string } | null
  goods: PostGoods[]
  likes: number
  isLike: 0 | 1
  comments: number
  views: number
  /** In seconds. */
  createtime: number
  /** The day as the calendar sheet of a "new" post shows it. */
  createtime_date: string
  /** The broadcast of a "live" post. */
  live_id: number
  /** Only with a post that is opened: whether the user follows its author. */
  isFollow?: 0 | 1
}

export interface FindComment {
  id: number
  user_no: string
  user: FindPost['user']
  shop: ShopFace | null
  /** Plain text. */
  content: string
  createtime: number
}

/** An account of the community in a list. */
export interface FindUserRow {
  id: number
  user_no: string
  user: FindPost['user'] & { bio: string }
  shop: (ShopFace & { bio: string; isself: number; state: number }) | null
  fans: number
  /** Likes that its posts have received. */
  praised: number
  isFollow: 0 | 1
}

export interface FindUser extends FindUserRow {
  user_id: number
  /** Accounts that it follows. */
  follow: number
  /** Posts that it likes. */
  likes: number
  /** What lies behind the profile. */
  color: string
  image: string
  /** 1: it may publish videos, or broadcast. */
  isVideo: number
  isLive: number
}

/** A post as its author sends it. */
export interface FindPublishRequest {
  /** "want" for pictures with a text, "video" for a film with its title. */
  type: string
  /** HTML. */
  content: string
  /** Goods that the author has bought. */
  goods_ids: number[]
  video_id: string | null
  images: string[]
}

/** Lets the phone send one film to the video storage. */
export interface VideoUploadProof {
  ossUrl: string
  /** The field of the form that holds the film. */
  file: string
  formData: Record<string, string>
  /** The post names the film by it. */
  videoId: string
}
