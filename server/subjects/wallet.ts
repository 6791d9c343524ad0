import { paged } from '../base/call'
import type { Routes } from '../records/call'
import { billsOf } from '../records/wallet'

export const routes: Routes = {
  'POST /v1/vururada/pay/getBalance': ({ user }) => user.money,
  'POST /v1/vururada/pay/moneyLog': ({ user, input }) => paged(billsOf(user), input),
}
