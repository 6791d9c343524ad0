import type { Routes } from '../call'

export const routes: Routes = {
  /** Nobody has applied as a transport partner yet. */
  'GET /v1/rededa/pet/business/detail': () => null,
}
