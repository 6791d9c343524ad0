/*
 * Checks which messages a reminder quotes. Each test builds a chat, oldest message first, and
 * compares the texts and times that `wechatReminder` picks for the user's side and the partner's
 * side.
 */
import { expect, test } from 'vitest'
import type { ChatBody } from '@/types/chat'
import { wechatReminder, type ReminderChat } from './chat-reminder'

const ME = 1
const PARTNER = 7
/**
 * Month 11 is December, and the division turns milliseconds into the seconds that `createtime`
 * holds.
 */
const at = (minute: number) => new Date(2026, 11, 25, 10, minute).getTime() / 1000

const say = (to_id: number, minute: number, text: string) => ({
  to_id,
  createtime: at(minute),
  message: { type: 'text', content: { text } } satisfies ChatBody,
})

const remind = (type: 1 | 2, msglist: ReminderChat['msglist']) =>
  wechatReminder({ msglist, user_id: ME, service_id: PARTNER, type }).data

test('quotes the last message of each side', () => {
  // The message to 99 is the newest but goes to neither side, so the search from the end passes
  // over it.
  const { wechat, miniprograms } = remind(1, [
    say(PARTNER, 1, '在吗'),
    say(ME, 2, '在的'),
    say(PARTNER, 3, '明天几点到？'),
    say(99, 4, '别人的消息'),
  ])
  expect(wechat).toMatchObject({
    keyword2: '2026-12-25 10:03:00',
    keyword3: '明天几点到？',
    keyword4: '2026-12-25 10:02:00',
  })
  expect(miniprograms).toMatchObject({ thing1: '明天几点到？', VarDate: '2026-12-25 10:03:00', thing3: '在的' })
})

test('leaves missing messages empty, and describes a picture', () => {
  const picture = { to_id: ME, createtime: at(1), message: { type: 'img', content: { url: '/a.png' } } as const }
  expect(remind(1, [picture]).miniprograms).toMatchObject({ thing1: '', VarDate: '', thing3: '图片消息' })
  expect(remind(1, []).wechat).toMatchObject({ keyword2: '', keyword3: '', keyword4: '' })
})

test('skips automatic messages and reminder cards', () => {
  const automatic = '由于长时间没有收到您的回复，本次会话已结束'
  const card = {
    ...say(PARTNER, 3, ''),
    message: { type: 'notice', content: { text: '<div>微信提醒TA</div>' } } as const,
  }
  // With type 2 both newest messages are skipped: the card because it is a notice, the other
  // because it contains the automatic text. Each quote falls back to the message before.
  const chat = [say(ME, 1, '请稍等'), say(PARTNER, 2, '好了吗'), say(ME, 3, automatic), card]
  expect(remind(2, chat).miniprograms).toMatchObject({ thing1: '好了吗', thing3: '请稍等' })
  // Type 1 has no automatic messages, so the same text is quoted like any other.
  expect(remind(1, chat).miniprograms).toMatchObject({ thing3: automatic })
})
