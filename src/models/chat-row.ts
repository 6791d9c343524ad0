import type { ChatMessage, ChatRow } from '@/types/chat'

/** How a chat puts its messages in order, and where each one stands. */

type RowSide = 'mine' | 'theirs' | 'middle'

/** Notices stand in the middle; all else stands on the side of whoever sent it, money with whoever paid. */
export function sideOf({ form, message }: ChatMessage, userId: number): RowSide {
  if (message.type === 'transfer') return message.content.text === '转账给对方' ? 'mine' : 'theirs'
  if (message.type === 'undomessage' || message.type === 'usersystemprompt') return 'middle'
  return form.id === userId ? 'mine' : 'theirs'
}

/** Cards that are meant for one of the two sides. Each side has its own card of a transfer. */
export function isForOther({ type, form, message }: ChatMessage, userId: number): boolean {
  const isMine = form.id === userId
  if (message.type === 'couriersystemprompt') return true
  if (message.type === 'transfer') return !isMine
  if (message.type !== 'notice') return false
  return isMine !== (String(type) === String(message.platform))
}

const isOf =
  ({ id }: ChatRow) =>
  (row: ChatRow) =>
    row.id === id

/** Adds a message, or puts it in the place of the one that it renews or recalls. */
export const withMessage = (rows: readonly ChatRow[], message: ChatRow): ChatRow[] =>
  rows.some(isOf(message))
    ? rows.map((row) => (row.id === message.id ? { ...message, key: row.key } : row))
    : [...rows, message]

/**
 * Joins a page of the history to what a chat shows, by time: what has come live may stand in both, and the page knows
 * better what was read or recalled.
 */
export function withPage(rows: readonly ChatRow[], page: readonly ChatRow[]): ChatRow[] {
  const kept = rows.filter((row) => !page.some(isOf(row)))
  const known = new Map(rows.map(({ id, key }) => [id, key]))
  const joined = [...kept, ...page.map((row) => ({ ...row, key: known.get(row.id) }))]
  return joined.toSorted((one, other) => one.createtime - other.createtime || one.id - other.id)
}

/** A message can be taken back by who sent it, for some minutes. */
export const canUndo = ({ form, createtime }: ChatMessage, userId: number, minutes: number, now = Date.now()) =>
  form.id === userId && now <= (createtime + 60 * minutes) * 1000

/** When the user has waited for an answer for more than so many seconds, in ms; nothing after what others wrote. */
export const lateFrom = (last: ChatMessage, userId: number, seconds: number) =>
  sideOf(last, userId) === 'mine' ? (last.createtime + seconds + 1) * 1000 : undefined
