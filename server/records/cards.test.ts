// @vitest-environment node
import { expect, it, vi } from 'vitest'
import { timeFormat } from '../../src/common/time'
import { DAY } from '../base/time'
import { inWorld } from '../base/world'
import { accounts, type Account } from './account'
import { mergeAccounts } from './account-merge'
import { annualCards, isValidCard, issueCard } from './cards'

const start = new Date('2027-09-20T09:10:00').getTime()
const dayAfter = (days: number) => start + days * DAY * 1000
vi.useFakeTimers({ now: start, toFake: ['Date'] })

const buyCard = (user: Account) => issueCard(user, { goods_id: 32, sku_id: 0, level: 1, price: '199.00', order_id: 0 })

/**
 * Returns the free cancellations and urgent bookings of 林小满's annual card after some days; none once it has expired.
 */
function cardAfter(days: number) {
  vi.setSystemTime(dayAfter(days))
  const valid = annualCards().filter((card) => card.user_id === 1 && isValidCard(card))
  vi.setSystemTime(start)
  return valid.map(({ refundnum, urgentnum }) => [refundnum, urgentnum])
}

// 林小满's card ends in 212 days, and has 2 free cancellations left.
it('starts the next annual card with all its free bookings when the previous one ends', () =>
  inWorld('renewed card', () => {
    buyCard(accounts()[0]!)
    expect(annualCards()).toMatchObject([{ refundnum: 2, endtime_text: timeFormat(dayAfter(212 + 365)) }])
    expect([212, 213, 577, 578].map(cardAfter)).toEqual([[[2, 3]], [[3, 3]], [[3, 3]], []])
    // This card is bought too late to follow the last one.
    vi.setSystemTime(dayAfter(600))
    buyCard(accounts()[0]!)
    expect([965, 966].map(cardAfter)).toEqual([[[3, 3]], []])
  }))

it('runs the annual cards of merged accounts one after the other', () =>
  inWorld('joined cards', () => {
    const [keptAccount, closedAccount] = accounts() as [Account, Account]
    buyCard(closedAccount)
    buyCard(closedAccount)
    annualCards()[1]!.refundnum = 1
    buyCard(accounts()[2]!)
    mergeAccounts(keptAccount, closedAccount, '')
    expect([0, 212, 213, 577, 578, 942, 943].map(cardAfter)).toEqual([
      [[2, 3]],
      [[2, 3]],
      [[1, 3]],
      [[1, 3]],
      [[3, 3]],
      [[3, 3]],
      [],
    ])
  }))
