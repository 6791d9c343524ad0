import { flag, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** The role of a person on the platform. */
export const PetDivision = { None: 0, Sitter: 1, Merchant: 2, Both: 3 } as const
export type PetDivision = (typeof PetDivision)[keyof typeof PetDivision]

/** A list of the people that somebody follows, or a list of followers. */
export type FollowKind = 'follow' | 'fans'

/** The viewer's own name for a person. */
export const Remark = record({ name: text })

/** A person in such a list. The meaning of the flags depends on the list. */
export const FollowEntry = record({
  id: needed(number),
  /** The nickname is empty if the account no longer exists. */
  user: record({ id: number, nickname: text, avatar: text, bio: text }),
  remark: optional(Remark),
  /** Only in the list of followed people. */
  tpetdivision: optional(number as Reader<PetDivision>),
  /** Only in the list of followers. */
  fpetdivision: optional(number as Reader<PetDivision>),
  /** In the list of followed people, whether the person follows the viewer. In the list of followers, the opposite. */
  isfollow: flag,
  /** Like `isfollow`, in the other direction. */
  isfollow1: flag,
})
export interface FollowEntry extends Read<typeof FollowEntry> {}
