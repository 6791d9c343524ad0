/*
 * Shows users their annual cards, count cards and service credits, and refunds credits that they
 * no longer want. Stored rows are filtered by owner and stripped of server fields before they are
 * returned. A refund runs in two steps: the request marks the credit as running, and a delayed
 * callback marks it as done, pays the balance and sends a notice. The credit's refund state links
 * the two steps and also decides what the counters include.
 */
import {
  CreditRefund,
  type AnnualCard,
  type AnnualCardSummary,
  type CountCard,
  type CountCardUse,
  type ServiceCredit,
} from '../../src/types/cards'
import { ownRecord, refuse, MessageOnly } from '../base/call'
import { later } from '../base/world'
import { accountById } from '../records/account'
import type { Routes } from '../records/call'
import { annualCards, cardUses, countCards, creditsOf, isValidCard, serviceCredits } from '../records/cards'
import { notify } from '../records/notice'
import type { Counter } from '../records/statistics'
import { changeBalance } from '../records/wallet'

const REFUND_SECONDS = 20

/**
 * Derives the type of a row from the function that returns the rows, so `Held<typeof countCards>`
 * is one stored count card, including its server fields.
 */
type Held<Read extends () => unknown[]> = ReturnType<Read>[number]

/**
 * Without a user the id is undefined, which equals no row's `user_id`. Visitors who aren't logged
 * in therefore get an empty list, not an error.
 */
const ownedBy = <Row extends { user_id: number }>(rows: Row[], user?: { id: number }) =>
  rows.filter(({ user_id }) => user_id === user?.id)

/** Return the user's valid cards. Count cards without remaining visits are included. */
const annualCardsOf = (user?: { id: number }) => ownedBy(annualCards(), user).filter(isValidCard)
const countCardsOf = (user?: { id: number }) => ownedBy(countCards(), user).filter(isValidCard)

/** Return cards and credits in the form that the app gets, without the server's own fields. */
const annualCard = ({ user_id: _u, saved: _s, next: _n, ...card }: Held<typeof annualCards>): AnnualCard => card
const countCard = ({ user_id: _u, order_id: _o, total: _t, price: _p, ...card }: Held<typeof countCards>): CountCard =>
  card
const credit = ({ user_id: _u, order_id: _o, ...credit }: Held<typeof serviceCredits>): ServiceCredit => credit
const cardUseRecord = ({ id: _i, user_card_id: _c, order_id: _o, ...use }: Held<typeof cardUses>): CountCardUse => use

function refundCredit(credit: ServiceCredit & { user_id: number }) {
  credit.successfailure = CreditRefund.Done
  const owner = accountById(credit.user_id)
  // The account may be gone by the time the delay ends. The credit stays marked as done, but there
  // is no balance to change and nobody to notify.
  if (!owner) return
  changeBalance(owner, credit.priceTotal, { type: 'refund', memo: '待使用服务退款', service_ids: '' })
  notify(owner.id, 'order', {
    title: '待使用服务已退款',
    content: `${credit.goods?.title ?? '服务'}的 ${credit.priceTotal} 元已退回您的余额。`,
    url: '/pages/service/tobeused',
    modules: 'tobeused',
    modules_id: credit.id,
  })
}

/**
 * Adds up remaining visits, not cards: two cards with 10 and 3 visits left count as 13. A credit
 * drops out of its counter as soon as a refund is requested, because its state is no longer
 * `None`.
 */
export const counters: Counter = (user) => ({
  dynamic: {
    timecard: countCardsOf(user).reduce((visits, { num }) => visits + num, 0),
    stayService: creditsOf(user).filter(({ successfailure }) => successfailure === CreditRefund.None).length,
  },
})

export const routes: Routes = {
  'GET /v1/rededa.user.usercard/getYearCard': ({ visitor }) =>
    annualCardsOf(visitor).map(annualCard)[0] ?? new MessageOnly('您还没有开通年卡'),
  'GET /v1/rededa.user.usercard/detail': ({ user, input }) =>
    countCard(ownRecord(countCards(), input.number('id'), user)),
  'GET /v1/rededa/kejcrmusercardhistory/index': ({ user, input }) => {
    // The uses below are filtered by card id alone, so this ownership check is what keeps a user
    // from reading the history of another user's card.
    const card = ownRecord(countCards(), input.number('user_card_id'), user)
    return {
      data: cardUses()
        .filter(({ user_card_id }) => user_card_id === card.id)
        .map(cardUseRecord),
    }
  },
  'GET /v1/rededa/kejcrmuser/getusercard': ({ visitor, input }) => ({
    data: input.number('type') === 1 ? countCardsOf(visitor).map(countCard) : annualCardsOf(visitor).map(annualCard),
  }),
  'GET /v1/rededa/kejcrmuser/getUserCardInfo': ({ user }): { yearcard: AnnualCardSummary } => ({
    yearcard: { content: annualCardsOf(user).map(({ urgentnum, refundnum }) => ({ urgentnum, refundnum })) },
  }),
  'GET /v1/rededa.store.order.kejcrmorderrefundtemp/stayServiceList': ({ user }) => creditsOf(user).map(credit),
  'POST /v1/rededa.store.order.kejcrmorderrefundtemp/edit': ({ user, input }) => {
    // Inside this handler the name refers to the stored row and hides the mapping function of the
    // same name. It has to be the row itself, since its state is changed below.
    const credit = ownRecord(serviceCredits(), input.number('id'), user)
    if (input.number('autorefund') !== 4) refuse('无法识别的操作')
    // A credit that is tied to an order can't be paid out as well, or the user would get both the
    // service and the money.
    if (credit.order_id) refuse('该服务已用于订单，取消订单后才能退款')
    if (credit.successfailure === CreditRefund.Running) refuse('退款处理中，请耐心等待')
    if (credit.successfailure === CreditRefund.Done) refuse('该服务已退款')
    // The state changes before the delay starts. A second request during those 20 seconds meets
    // `Running` and is refused, so a single payment is scheduled.
    credit.successfailure = CreditRefund.Running
    later(REFUND_SECONDS, () => refundCredit(credit))
  },
}
