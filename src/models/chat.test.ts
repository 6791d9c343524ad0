/*
 * Checks how a single message changes the list of chats and the total of unread messages, and how
 * unsent messages and further pages are added to that list. The helpers build a chat with known
 * old values and an arriving message with newer ones, so a test can tell from `content` and
 * `createtime` whether the chat was updated. The tables run the same update for different senders
 * and message types.
 */
import { expect, test } from 'vitest'
import type { ChatBody, ChatSession, SessionMessage } from '@/types/chat'
import { updateSessions, appendPage, withUnsentMessages } from './chat'

const ME = 1
const SITTER = 7
const AGENT = 90

const session = (user_id: number, count: number, type?: 'service'): ChatSession => ({
  user_id,
  nickname: '',
  avatar: '',
  content: 'before',
  count,
  createtime: 100,
  type,
})

const text: ChatBody = { type: 'text', content: { text: 'hello' } }
const recall: ChatBody = { type: 'undomessage', content: { text: 'by me', to_text: 'by them' } }
/**
 * `platform` 1 marks a card for the sitter alone if it arrives with type "chat". A card with 0 is
 * handled like any other message.
 */
const card = (type: 'notice' | 'transfer', platform: 0 | 1): ChatBody => ({ type, content: { text: '' }, platform })

function arrive(type: SessionMessage['type'], from: number, to: number, message: ChatBody): SessionMessage {
  const form = { id: from, name: '苏晴', avatar: '/a.png' }
  // `shop` describes the partner in both directions, so a new chat gets the partner's id even if
  // the user wrote the message.
  const shop = { user_id: from === ME ? to : from, name: '苏晴', avatar: '/a.png' }
  return { type, data: { id: 5, type: 'chat', form_uid: from, to_id: to, form, message, createtime: 200 }, shop }
}

// `unread` is the change in the total, and `counts` are the chats' own counts afterwards. Both
// must move together: 2 becomes 3 where `unread` is 1.
test.each<[string, SessionMessage, { unread: number; counts: [number, number]; content: string }]>([
  ['a message of the sitter', arrive('chat', SITTER, ME, text), { unread: 1, counts: [3, 1], content: 'hello' }],
  ['a message of the user', arrive('send', ME, SITTER, text), { unread: 0, counts: [2, 1], content: 'hello' }],
  ['a recall by the sitter', arrive('chat', SITTER, ME, recall), { unread: 0, counts: [2, 1], content: 'by them' }],
  ['a recall by the user', arrive('undoMessage', ME, SITTER, recall), { unread: 0, counts: [2, 1], content: 'by me' }],
  ['a reminder', arrive('chat', SITTER, ME, card('notice', 0)), { unread: 1, counts: [3, 1], content: '[提醒]' }],
  [
    'a transfer for the sitter alone',
    arrive('chat', SITTER, ME, card('transfer', 1)),
    { unread: 0, counts: [2, 1], content: 'before' },
  ],
])('%s changes the total and the count of its chat', (_, update, { unread, counts, content }) => {
  const change = updateSessions([session(SITTER, 2), session(AGENT, 1, 'service')], update, ME)
  expect(change.unread).toBe(unread)
  expect(change.list.map(({ count }) => count)).toEqual(counts)
  expect(change.list[0]!.content).toBe(content)
})

// The number after the message is the unread count before it. Agent 91 isn't the 90 of the listed
// chat, yet the message lands there, because service messages also match by type. A recall takes
// away one unread message, but never goes below 0.
test.each<[string, SessionMessage, number, { unread: number; count: number; content: string }]>([
  ['another agent writes', arrive('service', 91, ME, text), 1, { unread: 1, count: 2, content: 'hello' }],
  ['the user writes', arrive('service', ME, AGENT, text), 1, { unread: 0, count: 1, content: 'hello' }],
  [
    'an unread message is recalled',
    arrive('undoKeFuMessage', AGENT, ME, recall),
    1,
    { unread: -1, count: 0, content: 'by them' },
  ],
  [
    'a read message is recalled',
    arrive('undoKeFuMessage', AGENT, ME, recall),
    0,
    { unread: 0, count: 0, content: 'by them' },
  ],
])('customer service is one chat: %s', (_, update, before, { unread, count, content }) => {
  const change = updateSessions([session(SITTER, 0), session(AGENT, before, 'service')], update, ME)
  expect(change).toMatchObject({ unread, list: [{ content: 'before' }, { count, content }] })
})

// The three updates start from the same list, which `updateSessions` leaves as it is and returns
// in a new array.
test('a new partner’s chat is added at the front, and is unread unless the user has written first', () => {
  const list = [session(SITTER, 0)]
  expect(updateSessions(list, arrive('chat', 8, ME, text), ME)).toMatchObject({
    unread: 1,
    list: [{ user_id: 8, nickname: '苏晴', count: 1, content: 'hello', createtime: 200 }, { user_id: SITTER }],
  })
  expect(updateSessions(list, arrive('send', ME, 8, text), ME)).toMatchObject({
    unread: 0,
    list: [{ user_id: 8, count: 0 }, { user_id: SITTER }],
  })
  // The new chat must carry the type "service", because messages of other agents find it by that.
  expect(updateSessions(list, arrive('service', AGENT, ME, text), ME).list[0]).toMatchObject({
    type: 'service',
    count: 1,
  })
})

test('chats show unsent messages, even if the server doesn’t know the chat', () => {
  // The time 50 is older than the 100 of the listed chats, so the test shows that an unsent
  // message doesn't set a chat's time back.
  const unsent = (to: number, text: string, state: 'sending' | 'failed') => {
    const { data, shop } = arrive('send', ME, to, { type: 'text', content: { text } })
    return { shop, row: { ...data, createtime: 50, state } }
  }
  // Messages are applied in order. The second one to the sitter replaces the preview, but the
  // failure of the first stays marked.
  const messages = [unsent(SITTER, '在吗', 'failed'), unsent(SITTER, '你好', 'sending'), unsent(8, '您好', 'sending')]
  // Chat 8 isn't in the list, so it is opened at the front. Chat 9 has no unsent message and keeps
  // its preview.
  expect(withUnsentMessages([session(SITTER, 2), session(9, 0)], messages, ME)).toMatchObject([
    { user_id: 8, content: '您好', hasFailed: false },
    { user_id: SITTER, content: '你好', hasFailed: true, createtime: 100, count: 2 },
    { user_id: 9, content: 'before' },
  ])
})

test('a chat that has moved to the next page is listed once', () => {
  // Chat 2 is on both pages. The entry already in the list is kept, and the one from the new page
  // is dropped.
  const list = appendPage([session(1, 0), session(2, 0)], [session(2, 0), session(3, 0)])
  expect(list.map(({ user_id }) => user_id)).toEqual([1, 2, 3])
})
