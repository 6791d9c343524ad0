import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { Lottery, LotteryPrize, LotteryWinner, PrizeRecord } from '@/types/lottery'
import { list } from '@/types/reader'

export const getLottery = () =>
  $api.get({
    url: '/v1/rededa/lottery/prize/index',
    reads: Lottery,
    data: { sort: 'weigh', order: 'desc' },
  })

export const getWinners = () =>
  $api.post({
    url: '/v1/rededa/lottery/record/getWinningRecords',
    reads: list(LotteryWinner),
    data: { limit: 10 },
  })

/** Costs points and answers what was won, so a call is never repeated by itself. `token` names another login's. */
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
