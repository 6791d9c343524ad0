import { RequestFailure } from '@/common/request/failure'
import { $api, absolute, headers } from '@/common/request/request'
import { networkTimeout } from '@/config'
import { eventStream, NoStream } from '@/platform/event-stream'
import { http } from '@/platform/http'
import type { AiAskRequest, AiStreamEvent, AiStreamRequest } from '@/types/assistant'

/** Customer service: who answers there, and its assistant. */

export const getAssistant = () =>
  $api.get<{ new_admin_id: number }>({ url: '/v1/vururada/chat/getDistribution', shape: ['new_admin_id'] })

/** The agent who looks after the user, 0 for none; `ischatgpt` says that a person answers and not the assistant. */
export const getAgent = () =>
  $api.post<{ keFuId: number; ischatgpt?: boolean }>({
    url: '/v1/vururada/chat/getRecentTimeDistributionKeFu',
    shape: ['keFuId'],
    data: { oldtype: 2 },
  })

export const bindAgent = (to_id: number) => $api.post<unknown>({ url: '/v2/im/chat/userBindWechat', data: { to_id } })

/** Announces a question. Whatever the server says to that, it has heard it. */
export async function askAssistant(question: AiAskRequest) {
  const url = absolute('/v2/im/chat/userToAi')
  const answer = await http({
    method: 'POST',
    url,
    headers: { 'Content-Type': 'application/json', ...headers(url) },
    body: JSON.stringify(question),
    timeout: networkTimeout.message,
  })
  if (!answer.statusCode) throw new RequestFailure(answer)
}

/** The answer to a question, piece by piece as it comes. */
export async function* streamAnswer(question: AiStreamRequest, signal: AbortSignal): AsyncGenerator<AiStreamEvent> {
  const url = absolute('/v2/im/chat/aiToUserStream')
  const events = eventStream({
    method: 'POST',
    url,
    headers: { 'Content-Type': 'application/json', ...headers(url) },
    body: JSON.stringify(question),
    timeout: networkTimeout.request,
    signal,
  })
  try {
    for await (const data of events) yield JSON.parse(data) as AiStreamEvent
  } catch (error) {
    throw error instanceof NoStream ? new RequestFailure(error.answer) : error
  }
}

/** Keeps what the assistant has answered in the chat. */
export const keepAnswer = (content: string) =>
  $api.post<unknown>({ url: '/v2/im/chat/storageAiToUser', data: { content } })
