/** A post on a wall of pictures. */
export interface PostCard {
  /** Address of the cover picture. */
  thumb: string
  title: string
  /** Path on the CDN; may be empty. */
  avatar: string
  auth: string
  like: number
}
