/*
 * Lets users list, add, edit and delete their payout accounts. Adding and editing share one
 * reader, which validates the request and returns only the fields that a user may fill in. Editing
 * and deleting look the account up by its id and the current user before they change anything.
 */
import type { FilledAccount } from '../../src/types/bank'
import { $validate } from '../../src/common/validate'
import { accountName, accountRules } from '../../src/models/bank'
import { nextId, ownRecord, refuse, type Input } from '../base/call'
import { payoutAccounts, payoutAccountsOf } from '../records/bank'
import type { Routes } from '../records/call'
import type { Counter } from '../records/statistics'

/** Reads an account. The name of the bank is derived from its code, whatever the request contains. */
function readAccount(input: Input): FilledAccount {
  const bankCode = input.text('bankCode')
  const account = {
    bankCode,
    bankName: accountName(bankCode),
    cardCode: input.text('cardCode'),
    username: input.text('username'),
    mobile: input.text('mobile'),
  }
  const { isOk, errmsg } = $validate.validate(account, accountRules(account))
  if (!isOk) refuse(errmsg)
  // An empty name means that accountName doesn't know the code.
  return account.bankName ? account : refuse('暂不支持该银行')
}

export const counters: Counter = (user) => ({ dynamic: { accountbank: payoutAccountsOf(user).length } })

export const routes: Routes = {
  'POST /v1/vururada/pay/getPayAccount': ({ user }) => payoutAccountsOf(user),

  'POST /v1/vururada/pay/addPayAccount': ({ user, input }) => {
    payoutAccounts().unshift({ ...readAccount(input), id: nextId(), user_id: user.id, cardType: 0 })
  },

  'POST /v1/vururada/pay/editPayAccount': ({ user, input }) => {
    // Both arguments are evaluated before anything is assigned, so a refused request leaves the
    // account unchanged. Its id, owner and cardType stay, as readAccount doesn't return them.
    Object.assign(ownRecord(payoutAccounts(), input.number('id'), user), readAccount(input))
  },

  'GET /v1/vururada/pay/delPayAccount': ({ user, input }) => {
    const account = ownRecord(payoutAccounts(), input.number('ids'), user)
    // Relies on ownRecord returning the stored object itself, since indexOf compares by identity.
    payoutAccounts().splice(payoutAccounts().indexOf(account), 1)
  },
}
