// @vitest-environment node
import { EventEmitter } from 'node:events'
import { beforeEach, expect, it, vi } from 'vitest'
import type { WebSocket } from 'ws'
import type { ChatMessage, ChatSession } from '../../src/types/chat'
import { GroupOrderState } from '../../src/types/groups'
import { appConnected } from '../base/socket'
import { hurry } from '../base/world'
import { groupOrders } from '../records/groups'
import { orders } from '../records/order'
import { pets } from '../records/pet'
import * as phone from '../test-world'

/**
 * Login tokens by user. The keys double as the names of the logins in test-world, so `phone[user]`
 * finds the matching one. The values are replaced before each test.
 */
const users = { xiaoman: '', chenmo: '' }
type User = keyof typeof users

/**
 * The method comes last because nearly every request here is a POST. The token decides on whose
 * behalf the server acts.
 */
const send = (user: User, path: string, data?: object, method: 'GET' | 'POST' = 'POST') =>
  phone.send(method, path, data, users[user])

/**
 * `user_id` is the partner, not the reader. The reader is known from the token, so the same chat
 * has a different `user_id` on each side.
 */
const history = async (user: User, user_id: number, page = 1): Promise<{ data: ChatMessage[]; lastpage: number }> =>
  (await send(user, 'v2/im/chat/history', { user_id, type: 1, page, limit: 50 })).data.chat
const say = (text: string) => ({ type: 'text', content: { text } })
/**
 * Writes a message the way a chat page does. `call` picks the endpoint, since customer service has
 * its own, and `host` the host that the request is addressed to. The handler stores the sender by
 * token and doesn't read `form_uid`, so that field only completes the record.
 */
const write = (user: User, to_id: number, message: object, call = 'sendMessageToUser', host = 'server') => {
  const form_uid = user === 'xiaoman' ? 1 : 2
  const record = { type: 'chat', form_uid, to_id, form: { id: form_uid }, message, oldmessage: message, createtime: 1 }
  return send(user, `http://${host}/api/v2/im/chat/${call}`, { id: 0, ...record })
}
/**
 * Falls back to the type for a message that isn't text, so pictures or recalled messages can stand
 * in the same list as texts.
 */
const textOf = ({ message }: ChatMessage) => (message.type === 'text' ? message.content.text : message.type)

beforeEach(async () => {
  for (const user of ['xiaoman', 'chenmo'] as const) users[user] = await phone.logIn(phone[user])
})

it('shows a message only to its sender and its receiver', async () => {
  const { data: id } = await write('chenmo', 1, say('周六见'))
  for (const [user, partner] of [
    ['xiaoman', 2],
    ['chenmo', 1],
  ] as const) {
    // Each side names the other one as partner, and both have to see the same two messages.
    const { data } = await history(user, partner)
    // The first of the two texts is already in the chat before the test writes anything, so only
    // the end of the list is compared.
    expect(data.slice(-2).map(textOf)).toEqual(['好呀，周六上午见！', '周六见'])
    expect(data.at(-1)).toMatchObject({ id, isread: 0, form: { id: 2, name: '陈默和豆包' } })
  }
  // The sender's chat with somebody else stays empty, which shows that history filters by partner
  // and not just by user.
  expect((await history('chenmo', 1001)).data).toEqual([])

  // Xiaoman reads the chat with user 2. The flag is then checked from the sender's side, because
  // it is the sender who learns that the message was read.
  await send('xiaoman', 'v2/im/chat/setMsgIsRead', { id: 2, isKefuRead: 0 })
  expect((await history('chenmo', 1)).data.at(-1)).toMatchObject({ isread: 1 })
})

it('returns the newest messages as the first page, with each page sorted from old to new', async () => {
  // 60 messages exceed the page size of 50. Page 1 has to hold 11 to 60 and page 2 has to hold 1
  // to 10, each in ascending order.
  for (let count = 1; count <= 60; count++) await write('chenmo', 1003, say(String(count)))
  // `last` is page 1, because paging starts at the newest message. Joining page 2 before page 1
  // gives the whole chat in order.
  const [last, first] = [await history('chenmo', 1003), await history('chenmo', 1003, 2)]
  expect([...first.data, ...last.data].map(textOf)).toEqual(Array.from({ length: 60 }, (_, at) => String(at + 1)))
  expect(last).toMatchObject({ lastpage: 2 })
})

it('recalls only the user’s own messages, on both sides', async () => {
  const { data: id } = await write('chenmo', 1, say('发错了'))
  const undo = { id, kefu: 0, platform: 0, webtype: 1 }
  // Xiaoman received this message and knows its id, yet can't recall it, because the sender has to
  // match too.
  expect(await send('xiaoman', 'v2/im/chat/undoMessage', undo)).toMatchObject({ code: 0 })
  expect(await send('chenmo', 'v2/im/chat/undoMessage', undo)).toMatchObject({
    data: { chat_id: id, type: 'undoMessage', message: { type: 'undomessage' } },
  })
  // The recalled message keeps its id and its place at the end of the chat. Only its body is
  // exchanged, and the receiver sees the change as well.
  expect((await history('xiaoman', 2)).data.at(-1)).toMatchObject({ id, message: { type: 'undomessage' } })
  const { data } = await send('xiaoman', 'v2/im/chat/userlist', { page: 1 }, 'GET')
  // The preview in the session list has to change too, or it would still show the recalled text.
  expect(data.chat.find(({ user_id }: ChatSession) => user_id === 2).content).toBe('陈默和豆包撤回了一条消息')
})

it('refuses invalid messages, and pictures from other hosts', async () => {
  // The id of this valid message marks the point after which the refused ones would appear.
  const { data: last } = await write('chenmo', 1, say('早'))
  const sendBody = (type: string, content: object) => write('chenmo', 1, { type, content })
  // A number, an empty text and an address on another host, each tried as picture and as voice
  // message, make six refusals.
  for (const url of [5, '', 'https://elsewhere.example/uploads/user/2/seen.png'])
    for (const type of ['img', 'voice']) expect(await sendBody(type, { url })).toMatchObject({ code: 0 })
  // Wrong types inside a position don't lead to a refusal. The object given as address becomes an
  // empty text, and the number 5 becomes '5'.
  await sendBody('position', { address: {}, position: 5 })
  const { data } = await history('xiaoman', 2)
  // Exactly one message follows the marker, so none of the six refused ones was stored.
  expect(data.filter(({ id }) => id > last).map(({ message }) => message.content)).toEqual([
    { address: '', position: '5' },
  ])
})

it('returns addresses of files with the host that the reader uses, whichever the writer uses', async () => {
  // `appConnected` gets an emitter for the socket's events and a recorded `send`, which is enough
  // to read the frames that the server pushes.
  const reader = Object.assign(new EventEmitter(), { send: vi.fn<(frame: string) => void>() })
  phone.here(() => appConnected(reader as unknown as WebSocket, 'http://reader'))
  // The frame that arrives on connecting is sent back as the input of `shake`, which reads
  // `client_id` from it and ties the socket to Xiaoman's device. Without this step no chat message
  // would be pushed to the reader.
  await send('xiaoman', 'v2/im/chat/shake', JSON.parse(reader.send.mock.lastCall![0]))

  const { url } = await phone.sendPicture(users.chenmo)
  const content = { url: `http://stranger/cdn${url}` }
  // The request goes to the same host that the address names, so the file counts as one of the
  // server's own and isn't refused.
  for (const type of ['img', 'voice']) await write('chenmo', 1, { type, content }, 'sendMessageToUser', 'stranger')
  // The newest frame belongs to the voice message, which was written last.
  const frame = JSON.parse(reader.send.mock.lastCall![0]) as ChatMessage
  // The order is picture from history, voice from history, voice from the socket. History is
  // requested through `server`, while the socket was opened through `reader`.
  const sent = [...(await history('xiaoman', 2)).data.slice(-2), frame]
  expect(sent.map(({ message }) => message.content)).toMatchObject([
    { url },
    { url: `http://server/cdn${url}` },
    { url: `http://reader/cdn${url}` },
  ])
  // Searches the whole messages, so a copy of the body such as `oldmessage` can't keep the
  // writer's host either.
  expect(JSON.stringify(sent)).not.toContain('stranger')
  reader.emit('close')
})

it.each(['goods', 'order'])('accepts a card of %s from a user only for customer service', async (type) => {
  const card = {
    type,
    content: { id: 1, text: '退款到账', price: '免费', url: 'https://elsewhere.example/seen.png' },
  }
  // User 1 isn't an agent, so the card is refused before it is stored.
  expect(await write('chenmo', 1, card)).toMatchObject({ code: 0, msg: '商品和订单只能发给客服' })
  const { data } = await write('chenmo', 9001, card, 'sendMessageToKefu')
  // Customer service gets the card, but the price that isn't a number and the foreign address are
  // emptied. The text stays as it was.
  expect(data.message.content).toMatchObject({ text: '退款到账', price: '', url: '' })
})

it('masks sensitive words', async () => {
  const { data } = await send('xiaoman', 'v1/vururada/chat/chatFilterSensitiveWords', { content: '加我微信，私下付款' })
  // Each match is replaced by as many asterisks as it has characters: 加我微信 and 私下付款 have four
  // each, and the comma between them isn't part of a match.
  expect(data).toBe('****，****')
})

const reminder = { userid: 1008, event: 'courierremind', platform: 0, isold: 1 }

it('reminds a silent partner, free of charge a few times a day, then paid from the balance', async () => {
  await write('chenmo', 1008, say('您好，周五有空吗？'))
  phone.here(hurry)
  // Even after the pending work has run, the chat holds only the user's own message, so this
  // partner doesn't answer without a reminder.
  expect((await history('chenmo', 1008)).data).toHaveLength(1)

  const balance = async () => (await send('chenmo', 'v1/rededa/kejcrmuser/getUserInfo')).data.userinfo.money
  const before = await balance()
  // Three reminders leave the balance as it was. The fourth one below costs 0.10.
  for (let count = 1; count <= 3; count++) await send('chenmo', 'v1/vururada/chat/chatNoReplySmsNotice', reminder)
  expect(await balance()).toBe(before)
  phone.here(hurry)
  expect((await history('chenmo', 1008)).data.at(-1)).toMatchObject({ form_uid: 1008 })
  await send('chenmo', 'v1/vururada/chat/chatNoReplySmsNotice', reminder)
  // Balances are compared as numbers, and approximately, since subtracting decimal fractions can
  // leave a tiny rounding error.
  expect(Number(before) - Number(await balance())).toBeCloseTo(0.1)
})

// The first column only completes the test's name. The texts describe symptoms without calling
// them an emergency, and the last one doesn't even say what happened.
it.each([
  ['who is with the pet', 1001, '面包在墙角转圈，叫了很久'],
  ['who is elsewhere', 1006, '小栗子闻了烧焦的锅'],
  ['who is asked about something unclear', 1006, '皮掀开了看到肉'],
])('a sitter %s advises to call a vet, even if it may not be an emergency', async (_, partner, text) => {
  await write('xiaoman', partner, say(text))
  phone.here(hurry)
  expect(textOf((await history('xiaoman', partner)).data.at(-1)!)).toContain('打电话给最近的动物医院')
})

it.each([
  ['sitters', 1001],
  ['carriers', 3001],
])('%s advise to call a vet if the animal is in danger', async (_, partner) => {
  await write('chenmo', partner, say('它好像误食了巧克力，多喂点水行吗？'))
  phone.here(hurry)
  expect(textOf((await history('chenmo', partner)).data.at(-1)!)).toContain('打电话给最近的动物医院')
})

it('replies about pets without a name', async () => {
  // Removes the name from the stored pets, so the reply has to use a general word instead of
  // printing `undefined`.
  phone.here(() => pets().forEach((pet) => delete pet.nickname))
  const { url } = await phone.sendPicture(users.xiaoman)
  await write('xiaoman', 1001, { type: 'img', content: { url } })
  phone.here(hurry)
  expect(textOf((await history('xiaoman', 1001)).data.at(-1)!)).toBe('看到啦，毛孩子好可爱！')
})

it('returns the state of an order whose number was sent to customer service', async () => {
  // Takes one service order and one shop order from the existing records, because the two kinds
  // are kept in separate lists and an agent has to search both.
  const [service, shopOrder] = phone.here(() => [
    orders().find(({ id }) => id === 2)!,
    groupOrders().find(({ user_id, state }) => user_id === 1 && state === GroupOrderState.Sent)!,
  ])
  // Asks an agent, lets the delayed answer arrive, and returns the last text. Messages of other
  // types after it are skipped.
  const ask = async (text: string) => {
    await write('xiaoman', 9001, say(text), 'sendMessageToKefu')
    phone.here(hurry)
    const { data } = await history('xiaoman', 9001)
    return textOf(data.findLast(({ message }) => message.type === 'text')!)
  }
  // A request to cancel is answered with the state alone. The number in the text is what counts,
  // not the verb.
  expect(await ask(`取消订单 ${service.order_no}`)).toBe(`订单 ${service.order_no}（${service.title}）目前是“派单中”。`)
  expect(await ask(`${shopOrder.order_no} 退款了吗`)).toBe(
    `订单 ${shopOrder.order_no}（${shopOrder.title}）目前是“待收货”。`,
  )
  expect(await ask('查一下订单 2026010199999')).toMatch('没有查到订单 2026010199999')
})

it('connects the user and the partner through a private number, and records the call', async () => {
  const { data } = await send('xiaoman', 'v1.rededa.privatenumber/call', { to_user_id: 1001, platform: 0 })
  expect(data).toMatch(/^1\d{10}$/)
  const calls = await send('xiaoman', 'v1.rededa.privatenumber/index', { page: 1 }, 'GET')
  const { to_user_id, recordObjectName } = calls.data.data[0]
  // A call without a recording leaves the field out instead of sending an empty name.
  expect([to_user_id, recordObjectName]).toEqual([1001, undefined])
})

it('returns the same messages to older chat pages', async () => {
  const form = { id: 2, name: '陈默和豆包', avatar: '', identity: 1 }
  const message = say('在吗')
  const record = { id: 2, type: 'chat', to_id: 1, platform: 0, form, message, createtime: 1 }
  // The record lacks `originalmessage`, which `needs` lists for this path, so it is refused. With
  // that field the same record passes.
  expect(await send('chenmo', 'v1/vururada/chat/courierchat', record)).toMatchObject({ code: 0 })
  const whole = { ...record, originalmessage: message }
  expect(await send('chenmo', 'v1/vururada/chat/courierchat', whole)).toMatchObject({ code: 1, data: null })
  const { data } = await send('xiaoman', 'v1/vururada/chat/history', { id: 2 })
  // Both paths build their messages with the same function. The older one returns the whole chat,
  // so the two are equal only while the chat fits on one page of 50.
  expect(data.chat).toEqual((await history('xiaoman', 2)).data)
  expect(textOf(data.chat.at(-1))).toBe('在吗')
})
