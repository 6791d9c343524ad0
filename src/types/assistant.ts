import type { ChatSender } from './chat'
import { record, text, type Read } from './reader'

/** A question to the assistant, the chatbot of customer service. */
export interface AiAskRequest {
  to_id: number
  webtype: 1
  platform: 0
  content: string
  form: ChatSender
}

export interface AiStreamRequest {
  /** The conversation that the question continues; 0 for a new one. */
  session_id: string | 0
  type: 0
  content: string
  has_thoughts: false
  incremental_output: true
}

/** A piece of the assistant's answer, which is streamed. */
export const AiStreamEvent = record({
  /** Id of the conversation. */
  request_id: text,
  output: record({ text, finish_reason: text }),
  /** "error" ends the answer. */
  status: text,
})
export interface AiStreamEvent extends Read<typeof AiStreamEvent> {}
