import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { PrivateCallRecord } from '@/types/private-call'
import { needed, text } from '@/types/reader'

/** The user's calls through private numbers, made and received, newest first. */
export const getPrivateCalls = (page: number) =>
  $api.get({ url: '/v1.rededa.privatenumber/index', reads: paged(PrivateCallRecord), data: { page } })

/** The address of a call's recording. */
export const getRecording = (id: number) =>
  $api.get({ url: '/v1.rededa.privatenumber/getDownLoadUrl', reads: needed(text), data: { id } })
