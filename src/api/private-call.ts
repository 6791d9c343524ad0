import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { PrivateCallRecord } from '@/types/private-call'
import { needed, text } from '@/types/reader'

/** Returns the user's incoming and outgoing calls through private numbers, newest first. */
export const getPrivateCalls = (page: number) =>
  $api.get({ url: '/v1.rededa.privatenumber/index', reads: paged(PrivateCallRecord), data: { page } })

/** Returns the address of a call's recording. */
export const getRecording = (id: number) =>
  $api.get({ url: '/v1.rededa.privatenumber/getDownLoadUrl', reads: needed(text), data: { id } })
