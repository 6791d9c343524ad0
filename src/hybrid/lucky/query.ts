import type { DrawGridConfig, LotteryWinner } from '@/types/lottery'
import { appQuery } from '../app-query'

/** What a draw page was opened with. Each part may be empty. */

const read = <T>(name: string) => JSON.parse(appQuery.get(name) || 'null') as T | null

export const config = read<DrawGridConfig>('data')
export const winners = read<LotteryWinner[]>('winlist') ?? []
export const token = appQuery.get('token') ?? ''
