/** Role of a person: 1 sitter, 2 merchant, 3 both. */
export type PetDivision = 0 | 1 | 2 | 3

/** People whom somebody follows, or who follow somebody. */
export type FollowKind = 'follow' | 'fans'

/** A row of such a list. What the flags say depends on the list. */
export interface FollowEntry {
  id: number
  /** The nickname is empty when the account is gone. */
  user: { id: number; nickname: string; avatar: string; bio: string }
  /** The name that the viewer has given this person; an empty list for none. */
  remark?: { name: string } | []
  /** In a list of people followed. */
  tpetdivision?: PetDivision
  /** In a list of fans. */
  fpetdivision?: PetDivision
  /** Among people followed: follows the viewer. Among fans: the viewer follows this person. */
  isfollow: 0 | 1
  /** The other way round. */
  isfollow1: 0 | 1
}
