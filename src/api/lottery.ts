import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { Lottery, LotteryPrize, LotteryWinner, PrizeRecord } from '@/types/lottery'
import { anything, list, optional, type Reader } from '@/types/reader'

export const getLottery = () =>
  $api.get({
    url: '/v1/rededa/lottery/prize/index',
    reads: Lottery,
    data: { sort: 'weigh', order: 'desc' },
  })

const readWinners =
  <Winners>(reads: Reader<Winners>) =>
  () =>
    $api.post({ url: '/v1/rededa/lottery/record/getWinningRecords', reads, data: { limit: 10 } })

export const getWinners = readWinners(list(LotteryWinner))
/** Returns the unparsed response for the draw page on the platform's web site. */
export const getRawWinners = readWinners(optional(anything))

/** Draws a prize for points. Must not be retried automatically. `token` replaces the stored login token. */
export const drawPrize = (token?: string) =>
  $api.get({
    url: '/v1/rededa/lottery/prize/beginLottery',
    reads: LotteryPrize,
    header: token === undefined ? undefined : { token },
  })

export const getPrizes = (page: number) =>
  $api.get({
    url: '/v1/rededa/lottery/record/index',
    reads: paged(PrizeRecord),
    data: { sort: '', order: '', page },
  })
