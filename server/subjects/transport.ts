import type { RecentTransport } from '../../src/types/transport'
import { now } from '../base/time'
import { state } from '../base/world'
import type { Routes } from '../records/call'
import { members } from '../records/people'

/** Who has published a transport today, newest first. */
const published = state((): RecentTransport[] =>
  members.slice(3, 15).map((user, at) => ({
    user,
    createtime: now() - 90 - at * at * 420,
  })),
)

export const routes: Routes = {
  'POST /v2/rededa.tow.toworder/towTodayOrder': ({ input }) => published().slice(0, input.count('orderInfoLimit', 20)),
}
