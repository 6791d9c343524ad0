/** What the blocks of a shop's front page show. */

export interface ActivityEntry {
  /** "group" for goods that are bought in a group. */
  type: string
  id: number
  title: string
  desc: string
  image: string
}

export interface Headline {
  id: number
  title: string
  /** For example "热门"; may be empty. */
  flag_text: string
}

export interface CategoryEntry {
  id: number
  shop_id: number
  name: string
  image: string
}
