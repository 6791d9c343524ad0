/*
 * Reads the user's annual cards, count cards and service credits, and requests refunds of credits.
 * The two card lists come from one endpoint and are told apart by a type number, so `readCards`
 * builds a function for each. Loading a card list or the annual card shows a loading tip unless
 * the caller passes `isQuiet`.
 */
import { $api } from '@/common/request/request'
import { AnnualCard, AnnualCardSummary, CountCard, CountCardUse, Ids, ServiceCredit } from '@/types/cards'
import { paged } from '@/types/common'
import { list, optional, orEmpty, record, type Reader } from '@/types/reader'

const loadingTip = '加载中'

/** Returns the user's annual card, or an empty record if there is none. */
export const getYearCard = async ({ isQuiet = false } = {}): Promise<Partial<AnnualCard>> =>
  (await $api.get({
    url: '/v1/rededa.user.usercard/getYearCard',
    reads: optional(AnnualCard),
    loadingTip: isQuiet ? undefined : loadingTip,
  })) ?? {}

/**
 * Ties a type number to the reader for its cards, so that callers can't combine the wrong two. The
 * returned function sends the request each time it is called, and its argument may be left out:
 * `getCountCards()` shows the tip, `getCountCards({ isQuiet: true })` doesn't.
 */
const readCards =
  <Card>(type: 0 | 1, reads: Reader<Card>) =>
  async ({ isQuiet = false } = {}) =>
    (
      await $api.get({
        url: '/v1/rededa/kejcrmuser/getusercard',
        reads: paged(reads),
        data: { type },
        loadingTip: isQuiet ? undefined : loadingTip,
      })
    ).data

export const getAnnualCards = readCards(0, AnnualCard)
export const getCountCards = readCards(1, CountCard)

export const getCountCard = (id: number | string) =>
  $api.get({ url: '/v1/rededa.user.usercard/detail', reads: CountCard, data: { id } })

/**
 * Returns only the rows of one response, because no page is requested.
 */
export const getCountCardUses = async (user_card_id: number | string) =>
  (
    await $api.get({
      url: '/v1/rededa/kejcrmusercardhistory/index',
      reads: paged(CountCardUse),
      data: { user_card_id },
    })
  ).data

/** Returns the ids of the services that these variants belong to, without duplicates. */
export const getGoodsIds = async (skuIds: number[]): Promise<number[]> => [
  ...new Set(
    await $api.get({
      url: '/v1/rededa.store.goods.goods/getGoodsIds',
      reads: Ids,
      data: { sku_id: skuIds.join(',') },
      loadingTip,
    }),
  ),
]

/**
 * `orEmpty` accepts an empty list in place of the record, as for a user without cards. `null` is
 * still rejected.
 */
export const getCardSummary = () =>
  $api.get({ url: '/v1/rededa/kejcrmuser/getUserCardInfo', reads: orEmpty(record({ yearcard: AnnualCardSummary })) })

/**
 * The response is a bare list, not a page record like those of the cards.
 */
export const getServiceCredits = () =>
  $api.get({ url: '/v1/rededa.store.order.kejcrmorderrefundtemp/stayServiceList', reads: list(ServiceCredit) })

/** Applies for a refund of the credit. */
export const refundServiceCredit = (id: number) =>
  $api.post({ url: '/v1/rededa.store.order.kejcrmorderrefundtemp/edit', data: { id, autorefund: 4 } })
