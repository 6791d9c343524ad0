import { $api } from '@/common/request/request'

export const markMessageRead = (id: number | string) =>
  $api.post<unknown>({ url: '/v1/vururada/chat/detailRead', data: { id } })

export const sendChatMessage = (message: Record<string, unknown>) =>
  $api.post<unknown>({ url: '/v1/vururada/chat/send', data: message })
