import { RequestFailure } from '@/common/request/failure'
import { $api, absoluteUrl, headers } from '@/common/request/request'
import { networkTimeout } from '@/config'
import { eventStream, NoStream } from '@/platform/event-stream'
import { http } from '@/platform/http'
import { AiStreamEvent, type AiAskRequest, type AiStreamRequest } from '@/types/assistant'
import { boolean, needed, number, orEmpty, read, record } from '@/types/reader'

/** Customer service: who answers there, and its assistant. */

export const getAssistant = () =>
  $api.get({ url: '/v1/vururada/chat/getDistribution', reads: record({ new_admin_id: needed(number) }) })

/** The agent who looks after the user, 0 for none; `ischatgpt` says that a person answers and not the assistant. */
export const getAgent = () =>
  $api.post({
    url: '/v1/vururada/chat/getRecentTimeDistributionKeFu',
    reads: orEmpty(record({ keFuId: number, ischatgpt: boolean })),
    data: { oldtype: 2 },
  })

export const bindAgent = (to_id: number) => $api.post({ url: '/v2/im/chat/userBindWechat', data: { to_id } })

/** Announces a question. Any answer of the server means that the question has arrived. */
export async function askAssistant(question: AiAskRequest) {
  const url = absoluteUrl('/v2/im/chat/userToAi')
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
export async function* streamAnswer(question: AiStreamRequest): AsyncGenerator<AiStreamEvent> {
  const url = absoluteUrl('/v2/im/chat/aiToUserStream')
  const events = eventStream({
    method: 'POST',
    url,
    headers: { 'Content-Type': 'application/json', ...headers(url) },
    body: JSON.stringify(question),
    timeout: networkTimeout.request,
  })
  try {
    for await (const data of events) {
      const event = read(AiStreamEvent, JSON.parse(data))
      if (event) yield event
    }
  } catch (error) {
    throw error instanceof NoStream ? new RequestFailure(error.answer) : error
  }
}

/** Keeps what the assistant has answered in the chat. */
export const keepAnswer = (content: string) => $api.post({ url: '/v2/im/chat/storageAiToUser', data: { content } })
