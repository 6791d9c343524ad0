/*
 * Answers questions to the customer service assistant as a stream of words, and hands the user
 * over to a person on request. A question takes three calls: one stores it in the chat, one
 * streams the answer, and one stores the answer that the client sends back. Two maps link these
 * calls: the last question of each conversation gives context to the next, and the answers given
 * to each user decide what may be stored. An answer must therefore be streamed before it can be
 * stored.
 */
import { randomUUID } from 'node:crypto'
import { setTimeout as sleep } from 'node:timers/promises'
import { nextId, refuse } from '../base/call'
import { later, state } from '../base/world'
import { findAnswer } from '../records/assistant'
import type { Call, Needs, Routes } from '../records/call'
import { deliver, historyOf, storeMessage } from '../records/chat'
import { agentOf, handOverToAgent, isAttended, remindAgent } from '../records/chat-agent'
import { LONGEST_MESSAGE } from '../records/chat-body'
import { textMessage } from '../records/chat-partner'
import { refuseFlood } from '../records/flood'
import { assistant } from '../records/people'
import { urgent } from '../seeds/chat-replies'

/** The assistant of customer service, which hands over to a person on request. */

const GREETING = '您好，我是小璞。服务、价格、退款和养宠的问题都可以问我，需要人工时回复“人工客服”。'
const HANDS_OVER = '好的，正在为您转接人工客服，请稍候。'
const IS_THERE = '人工客服已经在为您服务了，请直接在这里留言。'
const DOESNT_KNOW =
  '这个问题我还答不上来。毛孩子不舒服的话，请马上打电话给最近的动物医院，不要等。其他问题可以换个说法再问一次，或者回复“人工客服”。'

/**
 * “转人工” and “真人” match anywhere. Otherwise the wish has to end the message, so “找人工客服！” matches,
 * but “人工客服电话是多少” is treated as a question.
 */
const wantsPerson = /转人工|真人|(^|找|要|联系|接|用)人工(客服|服务)?[。！!]?$/

interface Conversation {
  user_id: number
  /** The previous question. */
  question: string
}

/** Conversations by their request ids. */
const conversations = state(() => new Map<string, Conversation>())

/** All answers of the assistant, by user id. */
const givenAnswers = state(() => new Map<number, string[]>())

/**
 * Chinese has no spaces between words, so the segmenter finds them. The segments joined together
 * give the whole answer again.
 */
const segmenter = new Intl.Segmenter('zh', { granularity: 'word' })

/**
 * Waits 500 ms before the first word and 40 ms after each one, so an answer of 25 segments takes
 * about 1.5 seconds. The last event has no text and only marks the end.
 */
async function* streamWords(request_id: string, answer: string) {
  const event = (text: string, finish_reason: 'null' | 'stop') =>
    `event:result\ndata:${JSON.stringify({ request_id, output: { text, finish_reason } })}\n\n`
  await sleep(500)
  for (const { segment } of segmenter.segment(answer)) {
    yield event(segment, 'null')
    await sleep(40)
  }
  yield event('', 'stop')
}

function answerTo(question: string, { user_id, question: questionBefore }: Conversation): string | undefined {
  // An urgent message gets its answer at once, even if it also asks for a person.
  if (!wantsPerson.test(question) || urgent.test(question)) return findAnswer(question, questionBefore)
  if (isAttended(user_id)) return IS_THERE
  handOverToAgent(user_id)
  return HANDS_OVER
}

function streamAnswer({ input, user }: Call): Response {
  refuseFlood(user, 'assistant')
  const question = input.text('content') || '你好'
  const session = input.text('session_id')
  const knownConversation = conversations().get(session)
  // An unknown session, or one that belongs to another user, starts a new conversation under a
  // random id. The id from the request is kept only if the conversation is the user's own.
  const [id, conversation] =
    knownConversation?.user_id === user.id
      ? [session, knownConversation]
      : [randomUUID(), { user_id: user.id, question: '' }]
  const answer = answerTo(question, conversation)
  // Must come after answerTo, which still needs the previous question that is replaced here.
  conversations().set(id, { ...conversation, question })
  // Recorded before the first word is sent, so the client can store the answer as soon as it is
  // complete. The fallback is recorded as well.
  givenAnswers().set(user.id, [...(givenAnswers().get(user.id) ?? []), answer ?? DOESNT_KNOW])

  const events = streamWords(id, answer ?? DOESNT_KNOW)
  const encoder = new TextEncoder()
  const body = new ReadableStream({
    // Runs when the reader has room for more, so the words are produced on demand.
    async pull(controller) {
      const { value, done } = await events.next()
      if (done) controller.close()
      else controller.enqueue(encoder.encode(value))
    },
    // Ends the generator when the client stops reading.
    cancel: () => void events.return(),
  })
  return new Response(body, { headers: { 'Content-Type': 'text/event-stream', 'Cache-Control': 'no-store' } })
}

/** Stores an answer in the chat. Any text that the assistant hasn't given to this user is refused. */
function storeAnswer({ input, user }: Call) {
  const answer = input.text('content', LONGEST_MESSAGE)
  // Compares whole texts: a part of an answer, or two answers joined together, is refused.
  if (!givenAnswers().get(user.id)?.includes(answer)) refuse('内容与回答不一致')
  refuseFlood(user, 'assistant')
  storeMessage({ form_uid: assistant.id, to_id: user.id, message: textMessage(answer), isread: 1 })
}

function greet({ user }: Call) {
  // Users who already have messages aren't greeted again.
  if (historyOf(user.id).length) return
  later(1, () => deliver({ form_uid: assistant.id, to_id: user.id, message: textMessage(GREETING) }))
}

/**
 * Field names by route, separated by spaces. The keys are spelled as in the routes below.
 */
export const needs: Needs = {
  'POST /v1/vururada/chat/getRecentTimeDistributionKeFu': 'oldtype',
  'POST /v1/vururada/chat/hello': 'id type form_id',
  'GET /v1/vururada/chat/noReplyUserNoticeAdmin': 'content',
  'POST /v2/im/chat/userBindWechat': 'to_id',
  'POST /v2/im/chat/userToAi': 'to_id webtype platform content form',
  'POST /v2/im/chat/aiToUserStream': 'session_id type content has_thoughts incremental_output',
  'POST /v2/im/chat/storageAiToUser': 'content',
}

export const routes: Routes = {
  'GET /v1/vururada/chat/getDistribution': () => ({ new_admin_id: assistant.id }),
  'POST /v1/vururada/chat/getRecentTimeDistributionKeFu': ({ user }) => ({
    keFuId: agentOf(user.id),
    /** Whether a person answers instead of the assistant. */
    ischatgpt: isAttended(user.id),
  }),
  'POST /v1/vururada/chat/hello': greet,
  'GET /v1/vururada/chat/createtourists': ({ visitor }) => visitor?.id ?? nextId(),
  'GET /v1/vururada/chat/noReplyUserNoticeAdmin': ({ input, user }) => {
    console.info(`[客服] ${user.nickname}还在等待回复：${input.text('content')}`)
    remindAgent(user.id)
  },

  'POST /v2/im/chat/userBindWechat': () => undefined,
  'POST /v2/im/chat/userToAi': ({ input, user }) => {
    refuseFlood(user)
    const message = textMessage(input.text('content') || '你好')
    storeMessage({ form_uid: user.id, to_id: assistant.id, message, isread: 1 })
  },
  'POST /v2/im/chat/aiToUserStream': streamAnswer,
  'POST /v2/im/chat/storageAiToUser': storeAnswer,
}
