import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { PrivateCallRecord } from '@/types/private-call'

/** The user's calls through private numbers, made and received, newest first. */
export const getPrivateCalls = (page: number) =>
  $api.get<PagedResult<PrivateCallRecord>>({ url: '/v1.rededa.privatenumber/index', shape: 'page', data: { page } })

/** Where the recording of a call can be heard. */
export const getRecording = (id: number) =>
  $api.get<string>({ url: '/v1.rededa.privatenumber/getDownLoadUrl', data: { id } })
