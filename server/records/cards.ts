import {
  ANNUAL_CARD_GOODS,
  CardKind,
  CreditRefund,
  type AnnualCard,
  type CountCard,
  type CountCardUse,
  type ServiceCredit,
} from '../../src/types/cards'
import { bcadd } from '../../src/common/decimal'
import { timeFormat, toTimestamp } from '../../src/common/time'
import { nextId, refuse } from '../base/call'
import { DAY, dayFromNow } from '../base/time'
import { state } from '../base/world'
import { services } from '../seeds/catalogue'
import { serviceGoods } from './catalogue'

/** What users have paid in advance: annual cards, count cards, and credits for visits that weren't served. */

const DAYS_OF_YEAR = 365

export const isValidCard = ({ endtime_text }: { endtime_text: string }) => endtime_text >= timeFormat()

/** The days that one annual card is valid, and how many free cancellations and urgent bookings it includes. */
interface CardTerm extends Pick<AnnualCard, 'refundnum' | 'urgentnum'> {
  days: number
}

const wholeYear: CardTerm = { days: DAYS_OF_YEAR, refundnum: 3, urgentnum: 3 }

/** All annual cards of one user, combined into a single card that ends with the last of them. */
export interface HeldAnnualCard extends AnnualCard {
  user_id: number
  /** The sum that the card has saved its owner so far. */
  saved: string
  /** The cards that follow. Each starts when the one before it ends. */
  next: CardTerm[]
}

const annualCard = (id: number, user_id: number, boughtDaysAgo = 0): HeldAnnualCard => ({
  id,
  user_id,
  discount: serviceGoods(ANNUAL_CARD_GOODS)?.discount ?? 1,
  endtime_text: dayFromNow(DAYS_OF_YEAR - boughtDaysAgo),
  total_num_name: '3次',
  refundnum: wholeYear.refundnum,
  urgentnum: wholeYear.urgentnum,
  saved: '0.00',
  next: [],
})

interface BoughtCard {
  /** The card product, and its variant that was bought. */
  goods_id: number
  sku_id: number
  /** The level of the city in which the card was bought. */
  level: number
  price: string
  /** 0 if the platform no longer has the order. */
  order_id: number
}

interface HeldCountCard extends CountCard {
  user_id: number
  /** The number of visits that the card was bought for. */
  total: number
  price: string
  order_id: number
}

/** Returns the number in the name of a choice such as "10次". */
const numberOf = (names: string[], unit: string) => parseInt(names.find((name) => name.endsWith(unit)) ?? '1')

function countCard(id: number, user_id: number, bought: BoughtCard, usedVisits = 0, boughtDaysAgo = 0): HeldCountCard {
  const { goods_id, sku_id, level, price, order_id } = bought
  const { title = '', pays = 0 } = services.find((service) => service.id === goods_id) ?? {}
  const difference = serviceGoods(goods_id)?.sku.find((sku) => sku.id === sku_id)?.difference ?? []
  const total = numberOf(difference, '次')
  return {
    id,
    user_id,
    title: `${title} ${total}次`,
    goods_id: pays,
    goods_sku_id: serviceGoods(pays)?.sku.map((sku) => sku.id) ?? [],
    petnum: numberOf(difference, '只'),
    num: total - usedVisits,
    total_num_name: `${total}次`,
    left_num_name: `剩余${total - usedVisits}次`,
    starttime_text: dayFromNow(-boughtDaysAgo),
    endtime_text: dayFromNow(3 * DAYS_OF_YEAR - boughtDaysAgo),
    level,
    total,
    price,
    order_id,
  }
}

const heldCards = state((): HeldAnnualCard[] => [{ ...annualCard(1, 1, 153), refundnum: 2, saved: '86.40' }])

const daysOf = (terms: CardTerm[]) => terms.reduce((sum, { days }) => sum + days, 0)

/** Returns the remaining days of the current card, without the cards that follow. */
const daysLeft = ({ endtime_text, next }: HeldAnnualCard) =>
  Math.round((toTimestamp(endtime_text) - toTimestamp(timeFormat())) / (DAY * 1000)) - daysOf(next)

function extendCard(card: HeldAnnualCard, terms: CardTerm[]) {
  card.endtime_text = timeFormat(toTimestamp(card.endtime_text) + daysOf(terms) * DAY * 1000)
  card.next.push(...terms)
}

/** Returns all annual cards, after moving users whose current card has ended on to their next one. */
export function annualCards(): HeldAnnualCard[] {
  for (const card of heldCards()) {
    while (card.next.length && daysLeft(card) < 0) {
      const { refundnum, urgentnum } = card.next.shift()!
      Object.assign(card, { refundnum, urgentnum })
    }
  }
  return heldCards()
}

/** Combines the annual cards of two merged accounts, so that they run one after the other. */
export function mergeAnnualCards(user: { id: number }) {
  const [firstCard, ...otherCards] = annualCards().filter((card) => card.user_id === user.id && isValidCard(card))
  for (const card of otherCards) {
    const { refundnum, urgentnum, next, saved } = card
    extendCard(firstCard!, [{ days: daysLeft(card), refundnum, urgentnum }, ...next])
    firstCard!.saved = bcadd(firstCard!.saved, saved)
    heldCards().splice(heldCards().indexOf(card), 1)
  }
}

export const moneySaved = (user?: { id: number }) =>
  annualCards().find((card) => card.user_id === user?.id && isValidCard(card))?.saved ?? '0.00'

const [catCard, dogCard] = [25, 26]

/** A booking takes card "1" for the annual card, so no count card has that id. */
export const countCards = state(() => [
  countCard(101, 1, { goods_id: catCard, sku_id: 2501, level: 1, price: '490.00', order_id: 23 }, 3, 64),
  countCard(102, 1, { goods_id: dogCard, sku_id: 2601, level: 1, price: '460.00', order_id: 0 }, 6, 120),
  countCard(103, 1, { goods_id: catCard, sku_id: 2502, level: 2, price: '522.00', order_id: 0 }, 10, 410),
])

interface CardUse extends CountCardUse {
  id: number
  user_card_id: number
  /** 0 if the platform no longer has the order. */
  order_id: number
}

const cardUse = (
  id: number,
  user_card_id: number,
  daysAgo: number,
  title: string,
  visits: number,
  refundedVisits = 0,
): CardUse => ({
  id,
  user_card_id,
  order_id: 0,
  title,
  doorfrequency: visits,
  status: refundedVisits ? 1 : 0,
  refunddoorfrequency: refundedVisits,
  createtime_text: dayFromNow(-daysAgo),
})

/** The bookings that count cards have paid, newest first. */
export const cardUses = state((): CardUse[] => [
  cardUse(1, 101, 6, '上门喂猫', 1),
  cardUse(2, 101, 21, '上门喂猫', 2, 1),
  cardUse(3, 101, 48, '上门喂猫', 1),
  cardUse(4, 102, 12, '上门遛狗', 1),
  cardUse(5, 102, 33, '上门遛狗', 1),
  cardUse(6, 102, 41, '上门遛狗', 2),
  cardUse(7, 102, 77, '上门遛狗', 1),
  cardUse(8, 102, 96, '上门遛狗', 1),
  cardUse(9, 103, 180, '上门喂猫', 7),
  cardUse(10, 103, 395, '上门喂猫', 3),
])

/** Gives the user the card that an order has paid for. */
export function issueCard(user: { id: number }, bought: BoughtCard) {
  const { yearcard } = serviceGoods(bought.goods_id) ?? refuse('该卡已下架')
  if (yearcard === CardKind.Count) return void countCards().push(countCard(nextId(), user.id, bought))
  const knownCard = annualCards().find((card) => card.user_id === user.id && isValidCard(card))
  if (knownCard) extendCard(knownCard, [wholeYear])
  else annualCards().push(annualCard(nextId(), user.id))
}

/** A visit that was paid but not served. */
interface PaidVisit {
  goods_id: number
  sku_id: number
  price: string
  pets: number
  level: number
}

interface HeldCredit extends ServiceCredit {
  user_id: number
  /** The order that it pays for; 0 for none. */
  order_id: number
}

function credit(id: number, user_id: number, visit: PaidVisit, daysAgo = 0, successfailure = 0): HeldCredit {
  const goods = serviceGoods(visit.goods_id)
  const sku = goods?.sku.find((sku) => sku.id === visit.sku_id)
  return {
    id,
    user_id,
    order_id: 0,
    goods_id: goods?.id ?? 0,
    goods_sku_id: [visit.sku_id],
    level: visit.level,
    goods: {
      title: services.find((service) => service.id === visit.goods_id)?.title ?? '',
      // Without the number of visits a day, since a credit is for a single visit.
      difference: sku?.difference.filter((name) => Number.isNaN(Number(name))).join(' ') ?? '',
    },
    priceTotal: visit.price,
    order: { pet_num: visit.pets },
    createtime_text: dayFromNow(-daysAgo),
    expirationtime_text: dayFromNow(3 * DAYS_OF_YEAR - daysAgo),
    successfailure,
  }
}

export const serviceCredits = state(() => [
  credit(1, 1, { goods_id: 1, sku_id: 101, price: '58.00', pets: 2, level: 1 }, 31),
  credit(2, 1, { goods_id: 11, sku_id: 1104, price: '85.00', pets: 1, level: 1 }, 45),
  credit(3, 1, { goods_id: 38, sku_id: 0, price: '126.00', pets: 1, level: 1 }, 290),
  credit(4, 1, { goods_id: 4, sku_id: 401, price: '68.00', pets: 1, level: 2 }, 160, 1),
])

export const creditsWorth = (ids: readonly number[]) =>
  serviceCredits()
    .filter(({ id }) => ids.includes(id))
    .reduce((sum, { priceTotal }) => bcadd(sum, priceTotal), '0.00')

export const hasOpenCreditRefund = (user: { id: number }) =>
  serviceCredits().some(({ user_id, successfailure }) => user_id === user.id && successfailure === CreditRefund.Running)

/** Returns the credits that the user hasn't used for an order yet. */
export const creditsOf = (user: { id: number }) =>
  serviceCredits().filter(({ user_id, order_id }) => user_id === user.id && !order_id)
