import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { Lottery, LotteryPrize, LotteryWinner, PrizeRecord } from '@/types/lottery'

export const getLottery = () =>
  $api.get<Lottery>({
    url: '/v1/rededa/lottery/prize/index',
    shape: ['lottery_consumes_points', 'prize[]'],
    data: { sort: 'weigh', order: 'desc' },
  })

export const getWinners = () =>
  $api.post<LotteryWinner[]>({
    url: '/v1/rededa/lottery/record/getWinningRecords',
    shape: 'list',
    data: { limit: 10 },
  })

/** Costs points and answers what was won, so a call is never repeated by itself. `token` names another login's. */
export const drawPrize = (token?: string) =>
  $api.get<LotteryPrize>({
    url: '/v1/rededa/lottery/prize/beginLottery',
    shape: ['id', 'type', 'title'],
    header: token === undefined ? undefined : { token },
  })

export const getPrizes = (page: number) =>
  $api.get<PagedResult<PrizeRecord>>({
    url: '/v1/rededa/lottery/record/index',
    shape: 'page',
    data: { sort: '', order: '', page },
  })
