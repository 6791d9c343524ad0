import { $api } from '@/common/request/request'
import type { Invitation, ReferralIncome, ReferralRanking } from '@/types/referral'

const url = '/v1/rededa/promote/add'

export const getInvitation = () =>
  $api.get<Invitation>({ url, shape: ['encryptId', 'url'], data: { type: 0, isnew: 1 } })

/** The picture of the code that holds the invitation. */
export const getInviteCode = () =>
  $api.post<Pick<Invitation, 'url'>>({ url, shape: ['url'], data: { type: 2, isnew: 1 } })

export const getReferralIncome = (page: number) =>
  $api.get<ReferralIncome>({
    url: '/v1/rededa/promoteorder/index',
    shape: ['income', 'list'],
    data: { page, sort: 'id', order: 'desc', isnew: 1 },
  })

export const getReferralRanking = () =>
  $api.post<ReferralRanking>({ url: '/v1/rededa/promoteorder/rank', shape: ['list[]', 'rankNum'] })
