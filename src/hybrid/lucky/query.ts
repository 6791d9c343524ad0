import { readRecord, readRecords } from '@/platform/pages'
import type { DrawGridConfig, LotteryWinner } from '@/types/lottery'

/** What a draw page was opened with. Each part may be empty. */

const query = new URLSearchParams(location.search)

export const config = readRecord<DrawGridConfig>(query.get('data'), 'blocks', 'prizes', 'buttons')
export const winners = readRecords<LotteryWinner>(query.get('winlist'), 'title', 'user.nickname')
export const token = query.get('token') ?? ''
