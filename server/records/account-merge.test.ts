// @vitest-environment node
import { expect, it } from 'vitest'
import { inWorld } from '../base/world'
import { accounts, type Account } from './account'
import { addresses } from './address'
import { sessionsOf, setRemark } from './chat'
import { follows, toggleFollow } from './follow'
import { mergeAccounts } from './account-merge'
import { addPrivateCall, privateCalls } from './private-call'
import { collectedCouponsOf, issuedCoupons, collectShopCoupon } from './shop-coupon'
import { workAddresses } from './work-address'

it('moves logins, calls, remarks and addresses, without duplicates or a second default address', () =>
  inWorld('merge', () => {
    // Account 1 has a verified real name and account 2 has not, so account 1 remains whichever of
    // them is logged in.
    const [keptAccount, closedAccount] = accounts() as [Account, Account]
    addPrivateCall(closedAccount.id, 1003)
    setRemark(closedAccount.id, 1001, '小苏')
    const books = [addresses(), workAddresses()]
    // Gives the closed account a default address in each book. Once its user_id is rewritten,
    // account 1 would own two defaults, 1 and 50, unless setDefault runs after the move.
    for (const book of books) book.push({ ...book[1]!, id: 50, user_id: closedAccount.id, default: 1 })
    toggleFollow(closedAccount, 1001)
    collectShopCoupon(closedAccount, issuedCoupons()[0]!)
    const { password } = closedAccount
    // The closed account's password is taken over only where the kept one is undefined or null.
    // Both accounts have an app_weixin id, so the merge has to choose, and the kept account's id
    // wins.
    Object.assign(keptAccount, { password: undefined, providers: { app_weixin: 'kept' } })
    Object.assign(closedAccount, { email: 'mo@example.com', providers: { app_weixin: 'closed', qq: 'closed' } })
    mergeAccounts(keptAccount, closedAccount, '')

    const providers = { app_weixin: 'kept', qq: 'closed' }
    expect(keptAccount).toMatchObject({ mobile: '13800138000', email: 'mo@example.com', password, providers })
    expect(privateCalls()[0]).toMatchObject({ user_id: keptAccount.id, to_id: 1003 })
    expect(sessionsOf(keptAccount.id, 'chat').find(({ user_id }) => user_id === 1001)?.sessionRemark?.name).toBe('小苏')
    for (const book of books) expect(book.flatMap((address) => (address.default ? address.id : []))).toEqual([1])
    const pairs = follows().map(({ user_id, to_id }) => `${user_id} ${to_id}`)
    expect(pairs).toEqual([...new Set(pairs)])
    // A follow between accounts 1 and 2 would turn into account 1 following itself when the ids
    // are rewritten.
    expect(pairs).not.toContain('1 1')
    expect(collectedCouponsOf(keptAccount)).toHaveLength(5)
  }))

it('merges accounts even if some records are nested very deeply', () =>
  inWorld('deep merge', () => {
    const [keptAccount, closedAccount] = accounts() as [Account, Account]
    // Wraps an object with the closed account's id 100,000 times. A search that called itself for
    // each level would overflow the call stack.
    const deep = Array.from({ length: 100_000 }).reduce((inner: object) => ({ inner }), { user_id: closedAccount.id })
    Object.assign(addresses()[0]!, { deep })
    mergeAccounts(keptAccount, closedAccount, '')
    // 268.50 plus 35.00. The balances are added after the ids are rewritten, so this also shows
    // that the search came to its end.
    expect(keptAccount.money).toBe('303.50')
    expect(accounts()).not.toContain(closedAccount)
  }))
