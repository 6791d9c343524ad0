import type { Likeable, PagedResult } from './common'
import type { Writer } from './review'

/** Who sees a post on its writer's home page: everybody, who follows the writer, the writer alone. */
export const DynamicVisibility = { Public: 0, Fans: 1, Own: 2 } as const
export type DynamicVisibility = (typeof DynamicVisibility)[keyof typeof DynamicVisibility]

/** What a post says, and who may read it. */
export interface DynamicContent {
  content: string
  images: string[]
  visible: DynamicVisibility
}

/** A post on a user's home page. */
export interface Dynamic extends Likeable, DynamicContent {
  /** 0 unless the platform holds it back; `status_text` says why. */
  status: number
  status_text: string
  /** In lists. */
  createtime?: number
  /** The same as a text, of a single post. */
  newcreatetime?: string
}

/** The post that a user hasn't published yet. */
export interface DynamicDraft extends DynamicContent {
  id: number
}

/** A comment on a post, or a reply to one. */
export interface DynamicComment extends Likeable {
  content: string
  updatetime: number
  user: Writer
  /** Whom a reply answers, as a text that stands before its own. */
  cname?: string
  /** The replies to a comment, as far as they were asked for. */
  lower?: PagedResult<DynamicComment>
}
