import { RequestFailure } from '@/common/request/failure'
import { $api, absoluteUrl, headers } from '@/common/request/request'
import { networkTimeout } from '@/config'
import { eventStream, NoStream } from '@/platform/event-stream'
import { http } from '@/platform/http'
import { AiStreamEvent, type AiAskRequest, type AiStreamRequest } from '@/types/assistant'
import { boolean, needed, number, orEmpty, read, record } from '@/types/reader'

/** Customer service: its agents and its assistant, a chatbot. */

export const getAssistant = () =>
  $api.get({ url: '/v1/vururada/chat/getDistribution', reads: record({ new_admin_id: needed(number) }) })

/** Returns the user's agent, 0 for none. `ischatgpt` is true if a person answers instead of the assistant. */
export const getAgent = () =>
  $api.post({
    url: '/v1/vururada/chat/getRecentTimeDistributionKeFu',
    reads: orEmpty(record({ keFuId: number, ischatgpt: boolean })),
    data: { oldtype: 2 },
  })

export const bindAgent = (to_id: number) => $api.post({ url: '/v2/im/chat/userBindWechat', data: { to_id } })

/** Stores a question to the assistant. With any HTTP status the question counts as received. */
export async function askAssistant(question: AiAskRequest) {
  const url = absoluteUrl('/v2/im/chat/userToAi')
  const response = await http({
    method: 'POST',
    url,
    headers: { 'Content-Type': 'application/json', ...headers(url) },
    body: JSON.stringify(question),
    timeout: networkTimeout.message,
  })
  if (!response.statusCode) throw new RequestFailure(response)
}

/** Streams the answer to a question. */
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
    throw error instanceof NoStream ? new RequestFailure(error.response) : error
  }
}

/** Stores the assistant's complete answer in the chat. */
export const storeAnswer = (content: string) => $api.post({ url: '/v2/im/chat/storageAiToUser', data: { content } })
