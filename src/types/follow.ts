import { flag, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** Role of a person. */
export const PetDivision = { None: 0, Sitter: 1, Merchant: 2, Both: 3 } as const
export type PetDivision = (typeof PetDivision)[keyof typeof PetDivision]

/** People whom somebody follows, or who follow somebody. */
export type FollowKind = 'follow' | 'fans'

/** The name that the viewer has given somebody. */
export const Remark = record({ name: text })

/** A row in a list of such people. What the flags say depends on the list. */
export const FollowEntry = record({
  id: needed(number),
  /** The nickname is empty when the account is gone. */
  user: record({ id: number, nickname: text, avatar: text, bio: text }),
  remark: optional(Remark),
  /** In a list of people followed. */
  tpetdivision: optional(number as Reader<PetDivision>),
  /** In a list of fans. */
  fpetdivision: optional(number as Reader<PetDivision>),
  /** Among people followed: follows the viewer. Among fans: the viewer follows this person. */
  isfollow: flag,
  /** The other way round. */
  isfollow1: flag,
})
export interface FollowEntry extends Read<typeof FollowEntry> {}
