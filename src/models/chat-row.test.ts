/*
 * Checks how stored, live and unsent messages are joined into one list of rows, and what each side
 * may see or do with a row. Server rows have positive ids and the app's own rows negative ones.
 * Most cases compare only the ids, because the order and the absence of duplicates are what the
 * merging has to keep. User 1 is the user of the app and user 2 the partner.
 */
import { describe, expect, it } from 'vitest'
import type { ChatBody, ChatRow } from '@/types/chat'
import { canUndo, insertUnsent, isForPartnerOnly, isSame, mergeMessage, mergePage, overdueTime } from './chat-row'

/**
 * The time follows from the size of the id, so row 7 and the app's row -8 are written at 1007 and
 * 1008 unless a test sets another time.
 */
const row = (id: number, form_uid = 2, message: ChatBody = { type: 'text', content: { text: `${id}` } }): ChatRow => ({
  id,
  type: 'chat',
  form_uid,
  to_id: form_uid === 1 ? 2 : 1,
  form: { id: form_uid, name: '', avatar: '' },
  message,
  createtime: 1000 + Math.abs(id),
})

const ids = (rows: ChatRow[]) => rows.map(({ id }) => id)

describe('a chat', () => {
  it('merges pages of the history, new messages and the screen’s own notices', () => {
    // Row -8 gets the same second as row 7. It has no server id, so its time places it: after the
    // last row that isn't later, which is 7.
    const live = [row(7), { ...row(-8), createtime: 1007 }, row(9)]
    const newest = mergePage(live, [row(5), row(6), { ...row(7), isread: 1 }])
    expect(ids(newest)).toEqual([5, 6, 7, -8, 9])
    expect(newest.find(({ id }) => id === 7)?.isread).toBe(1)
    // A new message has moved one row from the newest page to the next.
    expect(ids(mergePage(newest, [row(3), row(4), row(5)]))).toEqual([3, 4, 5, 6, 7, -8, 9])
    // Written while offline. The server stored it with its own time.
    const late = { ...row(11), createtime: 1005 }
    // The id decides here: 11 comes last although its time, 1005, is before the 1009 of row 9.
    expect(ids(mergePage([row(9), late], [row(9), row(10)]))).toEqual([9, 10, 11])
  })

  const say = (id: number, text: string, more: Partial<ChatRow> = {}): ChatRow => {
    const message: ChatBody = { type: 'text', content: { text } }
    return { ...row(id, 1, message), oldmessage: message, ...more }
  }

  it('keeps failed messages at their position, and shows a stored message once', () => {
    // `after` is the last stored id when the message was written. Only stored messages with a
    // higher id can be the same message.
    const failed = say(-5, '在吗', { createtime: 1005, after: 5, state: 'failed' })
    const sending = say(-6, '在吗', { createtime: 1008, after: 5, state: 'sending' })
    expect(ids(insertUnsent([row(5), row(7)], [failed, sending]))).toEqual([5, -5, 7, -6])
    // Both unsent messages have the text of row 8, but a stored row can match only one. Messages
    // still being sent choose first, so -6 is dropped and the failed -5 stays.
    expect(ids(insertUnsent([row(5), row(7), say(8, '在吗')], [failed, sending]))).toEqual([5, -5, 7, 8])
    // Times are equal here, so the app's ids decide. The key -6 is lower than -5, which means row
    // 7 was written later and the failed message goes before it.
    const next = say(7, '好的', { createtime: 1005, key: -6 })
    expect(ids(insertUnsent([row(5), next], [failed]))).toEqual([5, -5, 7])
    // The message was stored, but the app was closed before the response.
    expect(ids(insertUnsent([row(5), row(7), say(8, '在吗')], [failed]))).toEqual([5, 7, 8])
    // A row with a key already belongs to another sent message, so it can't prove that the failed
    // one was stored.
    expect(ids(insertUnsent([row(5), row(7), say(8, '在吗', { key: -7 })], [failed]))).toEqual([5, -5, 7, 8])
  })

  it('shows a message once if the history arrives before the response', () => {
    // The copy isn't added. Row 6 takes over its id -6 as key, which also stops the second copy,
    // -7, from matching the same row.
    const copy = say(-6, '在吗', { after: 5, isCopy: true })
    const rows = mergeMessage([row(5), say(6, '在吗')], copy)
    expect(ids(rows)).toEqual([5, 6])
    expect(ids(mergeMessage(rows, { ...copy, id: -7 }))).toEqual([5, 6, -7])
  })

  it('recognises its own messages after the server has changed them', () => {
    // The stored text is masked, but its `oldmessage` still has the written one, and either may
    // match.
    const written = say(-5, '加我微信', { after: 5 })
    const hidden = say(6, '****', { oldmessage: written.oldmessage })
    const photo = (url: string): Partial<ChatRow> => ({ oldmessage: { type: 'img', content: { url } } })
    // The second case fails because id 5 isn't above `after`, the third because sender and
    // receiver are both different. The photos match by file name, whatever the host.
    expect([
      isSame(written, hidden),
      isSame(written, { ...hidden, id: 5 }),
      isSame(written, { ...row(6, 2, written.message), to_id: 1 }),
      isSame(say(-5, '', photo('https://cdn.example/uploads/a.png')), say(6, '', photo('/uploads/a.png'))),
    ]).toEqual([true, false, false, true])
    // A copy is removed once the history contains the message.
    expect(ids(mergePage([{ ...written, isCopy: true }, say(-6, '别的', { isCopy: true })], [hidden]))).toEqual([6, -6])
  })

  it('keeps the position of a recalled message', () => {
    const recall = row(2, 2, { type: 'undomessage', content: { text: '', to_text: '对方撤回了一条消息' } })
    const rows = mergeMessage([row(1), row(2), row(3)], recall)
    expect(ids(rows)).toEqual([1, 2, 3])
    expect(rows[1]?.message.type).toBe('undomessage')
  })

  // Each row gives the name, whether the card is hidden from user 1, and the message. For notices
  // the result depends on whether `type` equals `platform`: the screen's own card has 0 for both
  // and is shown, while the stored one has type "chat" and is hidden from its sender.
  it.each<[string, boolean, ChatRow]>([
    ['the payer’s card of a transfer', false, row(1, 1, { type: 'transfer', content: { text: '' } })],
    ['the receiver’s card of a transfer', true, row(1, 2, { type: 'transfer', content: { text: '' } })],
    [
      'a reminder added by the screen',
      false,
      { ...row(-1, 1, { type: 'notice', content: { text: '' }, platform: 0 }), type: 0 },
    ],
    ['a stored reminder for the partner', true, row(1, 1, { type: 'notice', content: { text: '' }, platform: 0 })],
    ['a reminder from the partner', false, row(1, 2, { type: 'notice', content: { text: '' }, platform: 1 })],
  ])('shows each side its own cards: %s', (_, isHidden, message) => {
    expect(isForPartnerOnly(message, 1)).toBe(isHidden)
  })

  it('allows the sender to recall a message, and to remind a partner who doesn’t answer', () => {
    const sent = { ...row(1, 1), createtime: 1000 }
    // Two minutes after second 1000 is 1,120,000 ms. That moment is still allowed, one ms later
    // isn't, and user 2 can't recall a message of user 1.
    expect([canUndo(sent, 1, 2, 1_120_000), canUndo(sent, 1, 2, 1_120_001), canUndo(sent, 2, 2, 1_000_000)]).toEqual([
      true,
      false,
      false,
    ])
    // The limit is 1000 + 60 seconds plus one more, so 1,061,000 ms.
    expect([
      overdueTime(sent, 1, 60),
      overdueTime(sent, 2, 60),
      // The card of a transfer to the user has the user as its sender.
      overdueTime({ ...sent, message: { type: 'transfer', content: { text: '对方转账给您' } } }, 1, 60),
    ]).toEqual([1_061_000, undefined, undefined])
  })
})
