import { needed, number, record, text, type Read } from './reader'

/** The content of the blocks on a shop's front page. */

export const ActivityEntry = record({
  /** "group" for goods that teams buy. */
  type: text,
  id: needed(number),
  title: text,
  desc: text,
  image: text,
})
export interface ActivityEntry extends Read<typeof ActivityEntry> {}

export const Headline = record({
  title: text,
  /** For example "热门"; may be empty. */
  flag_text: text,
})
export interface Headline extends Read<typeof Headline> {}

export const CategoryEntry = record({ id: needed(number), shop_id: number, name: text, image: text })
export interface CategoryEntry extends Read<typeof CategoryEntry> {}
