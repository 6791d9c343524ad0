import type { Discounts } from '@/types/booking'
import { CreditRefund, type CountCard, type ServiceCredit } from '@/types/cards'
import { noDiscounts } from './booking'

/** A booking or a line of the cart that can be paid with cards and credits. */
export interface PaidLine {
  sku_id: number | '' | undefined
  petnum: number
  days: number
  visitsPerDay: number
}

/** Whether the cards pay for one booking or for the lines of the cart. */
export type PackMode = 'order' | 'cart'

type CardEligibilityReason =
  '未购买对应服务' | '当前城市不可选' | '宠物数量不符合' | `宠物数量不符合，选择了${number}只` | '剩余次数不足'

/** A card or credit, and whether it can be used. */
export interface Offer<Record> {
  record: Record
  /** Why it can't be used. */
  reason?: CardEligibilityReason
  /** The line that it pays for. */
  line?: PaidLine
}

export interface CardPack {
  countCards: Offer<CountCard>[]
  credits: Offer<ServiceCredit>[]
}

const countVisits = ({ days, visitsPerDay }: PaidLine) => days * visitsPerDay

/** Returns the line that a card pays for. If it covers several lines, it pays for the last one. */
const coveredLine = ({ goods_sku_id }: CountCard | ServiceCredit, lines: PaidLine[]) =>
  lines.findLast(({ sku_id }) => sku_id && goods_sku_id.includes(sku_id))

const offer = <Record extends CountCard | ServiceCredit>(
  record: Record,
  lines: PaidLine[],
  level: number | undefined,
  refusalOf: (line: PaidLine) => CardEligibilityReason | undefined,
): Offer<Record> => {
  const line = coveredLine(record, lines)
  if (!line) return { record, reason: '未购买对应服务' }
  if (level !== undefined && record.level !== level) return { record, line, reason: '当前城市不可选' }
  return { record, line, reason: refusalOf(line) }
}

/** Returns whether the credit is neither refunded nor being refunded. */
const isNotRefunded = ({ successfailure }: ServiceCredit) =>
  successfailure !== CreditRefund.Done && successfailure !== CreditRefund.Running

/** Returns the user's cards and whether they can be used. `level` is the level of the city, if it is known. */
export const cardPack = (
  { countCards, credits }: { countCards: CountCard[]; credits: ServiceCredit[] },
  lines: PaidLine[],
  { level, mode }: { level: number | undefined; mode: PackMode },
): CardPack => ({
  countCards: countCards.map((card) =>
    offer(card, lines, level, (line) => {
      if (card.petnum < line.petnum)
        return mode === 'cart' ? `宠物数量不符合，选择了${line.petnum}只` : '宠物数量不符合'
      return card.num < countVisits(line) ? '剩余次数不足' : undefined
    }),
  ),
  credits: credits.filter(isNotRefunded).map((credit) => offer(credit, lines, level, () => undefined)),
})

/** The user's choice of cards and credits. Credits can also be chosen if `card` is "none". */
export interface PackChoice extends Pick<Discounts, 'card' | 'countCards' | 'credits'> {
  /** A count card was chosen before the credits, so the credits leave one visit for it. */
  hadCard?: boolean
}

/** Returns the number of visits to pay for. In the cart, every credit pays for one line. */
export const visitsToPay = (lines: PaidLine[], mode: PackMode) => (mode === 'cart' ? 1 : countVisits(lines[0]!))

/** Replaces the whole choice by the annual card or by no card. Choosing the annual card again removes it. */
export const chooseOnly = ({ card }: PackChoice, kind: 'annual' | 'none'): PackChoice => ({
  card: card === kind ? 'none' : kind,
  countCards: [],
  credits: [],
})

const without = (ids: number[], id: number) => ids.filter((other) => other !== id)

/** Adds or removes a count card. Returns `undefined` if the credits already pay for all visits. */
export function toggleCountCard(choice: PackChoice, { id }: CountCard, visits: number): PackChoice | undefined {
  if (choice.countCards.includes(id)) return { card: 'none', countCards: [], credits: choice.credits }
  if (visits <= choice.credits.length) return undefined
  return { card: 'count', countCards: [id], credits: choice.credits }
}

/** Adds or removes a count card in the cart, where one card can be used for each service. */
export function toggleCartCountCard(
  choice: PackChoice,
  { id, goods_id }: CountCard,
  offers: Offer<CountCard>[],
): PackChoice {
  const ofService = offers.filter(({ record }) => record.goods_id === goods_id).map(({ record }) => record.id)
  const ofOthers = choice.countCards.filter((other) => !ofService.includes(other))
  const countCards = choice.countCards.includes(id) ? without(choice.countCards, id) : [...ofOthers, id]
  return { card: countCards.length ? 'count' : 'none', countCards, credits: choice.credits }
}

/** Adds or removes a credit. Returns `undefined` if there is no unpaid visit left for it. */
export function toggleCredit(
  choice: PackChoice,
  { id }: ServiceCredit,
  { visits, mode }: { visits: number; mode: PackMode },
): PackChoice | undefined {
  const { credits } = choice
  const hadCard = choice.hadCard || choice.card === 'count'
  const countCards = mode === 'cart' ? choice.countCards : []
  const changed = { card: countCards.length ? ('count' as const) : ('none' as const), countCards, hadCard }
  // A single visit has one credit, which is replaced.
  if (visits === 1) return { ...changed, credits: [id] }
  if (credits.includes(id)) return { ...changed, credits: without(credits, id) }
  return credits.length < (hadCard ? visits - 1 : visits) ? { ...changed, credits: [...credits, id] } : undefined
}

const usableIds = <Record extends { id: number }>(offers: Offer<Record>[], ids: number[]) =>
  offers.filter(({ record, reason }) => !reason && ids.includes(record.id)).map(({ record }) => record.id)

/** Returns the discounts for a choice, without the cards and credits that can't be used, in the order of the pack. */
export function withPack(discounts: Discounts, choice: PackChoice, pack: CardPack): Discounts {
  const countCards = usableIds(pack.countCards, choice.countCards)
  return {
    ...discounts,
    card: choice.card === 'count' && !countCards.length ? 'none' : choice.card,
    countCards,
    credits: usableIds(pack.credits, choice.credits),
    isUrgentFree: choice.card === 'annual' && discounts.isUrgentFree,
  }
}

/** Returns the discounts after a change of the days. The price has changed, so the user has to choose again. */
export const afterNewDays = (): Discounts => ({ ...noDiscounts(), card: 'none' })
export const afterNewPets = (discounts: Discounts): Discounts => ({
  ...discounts,
  card: 'none',
  countCards: [],
  isUrgentFree: false,
})

export function packText({ card, credits }: Discounts): string {
  if (card === 'annual') return '年卡'
  if (card === 'count') return credits.length ? '已使用' : '次卡'
  if (credits.length) return '待使用服务'
  return card === 'open' ? '请选择' : '不使用'
}
