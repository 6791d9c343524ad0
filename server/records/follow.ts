import { state } from '../base/world'

/** A user who follows another one, or a sitter; both go by their accounts. */
interface Follow {
  user_id: number
  to_id: number
}

export const follows = state((): Follow[] => [
  { user_id: 1, to_id: 1001 },
  { user_id: 1, to_id: 1003 },
  { user_id: 2, to_id: 1 },
])
