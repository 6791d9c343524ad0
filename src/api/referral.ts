/*
 * Requests the user's invitation, referral income and ranking. The two invitation calls share one
 * address and differ by method and `type`: GET with 0 reads the invitation, POST with 2 its code.
 */
import { $api } from '@/common/request/request'
import { Invitation, InviteCode, ReferralIncome, ReferralRanking } from '@/types/referral'
import { orEmpty } from '@/types/reader'

const url = '/v1/rededa/promote/add'

export const getInvitation = () => $api.get({ url, reads: Invitation, data: { type: 0, isnew: 1 } })

/** Returns a picture with the invitation link as a QR code. */
export const getInviteCode = () => $api.post({ url, reads: InviteCode, data: { type: 2, isnew: 1 } })

/**
 * Sorted by descending id, so page 1 asks for the highest ids.
 */
export const getReferralIncome = (page: number) =>
  $api.get({
    url: '/v1/rededa/promoteorder/index',
    reads: orEmpty(ReferralIncome),
    data: { page, sort: 'id', order: 'desc', isnew: 1 },
  })

export const getReferralRanking = () =>
  $api.post({ url: '/v1/rededa/promoteorder/rank', reads: orEmpty(ReferralRanking) })
