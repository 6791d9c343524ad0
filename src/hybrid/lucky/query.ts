import { DrawGridConfig, LotteryWinner } from '@/types/lottery'
import { list, read } from '@/types/reader'
import { appQuery } from '../app'

/** The data in the query of a draw page. Each part may be missing. */

const given = (name: string): unknown => JSON.parse(appQuery.get(name) || 'null')

export const board = read(DrawGridConfig, given('data'))
export const winners = read(list(LotteryWinner), given('winlist')) ?? []
export const token = appQuery.get('token') ?? ''
