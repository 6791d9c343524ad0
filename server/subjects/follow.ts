import { follows } from '../records/follow'
import type { Count } from '../records/statistics'

export const counters: Count = ({ id }) => ({
  dynamic: { concern: follows().filter(({ user_id }) => user_id === id).length },
})
