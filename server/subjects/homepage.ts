import type { HomepageProfile } from '../../src/types/homepage'
import { refuse } from '../base/call'
import type { Routes } from '../records/call'
import { personOf } from '../records/people'

/** What users show others of themselves. */
export const routes: Routes = {
  'GET /v1/rededa/user/user/index': ({ input }): HomepageProfile =>
    personOf(input.number('user_id')) ?? refuse('用户不存在或已注销'),
}
