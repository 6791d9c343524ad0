/** A post as the picture walls show it. */
export interface PostCard {
  /** Address of the cover picture. */
  thumb: string
  title: string
  /** Path on the CDN; may be empty. */
  avatar: string
  auth: string
  like: number
}
