import type { Routes } from '../records/call'
import { carriers } from '../records/logistics'

export const routes: Routes = {
  'GET /v1/rededa.logistics/list': () => carriers,
}
