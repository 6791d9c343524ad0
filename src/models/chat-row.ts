import { serverTime } from '@/platform/clock'
import type { ChatMessage, ChatRow } from '@/types/chat'

/** The order and the position of messages in a chat. */

type RowSide = 'mine' | 'theirs' | 'middle'

/** Returns the side of a message: "middle" for notices, the payer's side for transfers, otherwise the sender's side. */
export function sideOf({ form, message }: ChatMessage, userId: number): RowSide {
  if (message.type === 'transfer') return message.content.text === '转账给对方' ? 'mine' : 'theirs'
  if (message.type === 'undomessage' || message.type === 'usersystemprompt') return 'middle'
  // Guests have the same id as the sender of the hot questions.
  if (message.type === 'hotlist') return 'theirs'
  return form.id === userId ? 'mine' : 'theirs'
}

/** Returns whether a message is a card for the partner only. Each side has its own card of a transfer. */
export function isForPartnerOnly({ type, form, message }: ChatMessage, userId: number): boolean {
  const isMine = form.id === userId
  if (message.type === 'couriersystemprompt') return true
  if (message.type === 'transfer') return !isMine
  if (message.type !== 'notice') return false
  return isMine !== (String(type) === String(message.platform))
}

const hasSameId =
  ({ id }: ChatRow) =>
  (row: ChatRow) =>
    row.id === id

/** Returns a text that identifies the content of a message. For files it is the name, because hosts can differ. */
function contentKey(body: ChatMessage['oldmessage']): string {
  const { text, address, fileId, url } = Object(body?.content) as Partial<Record<string, string>>
  return [body?.type, text ?? address ?? fileId ?? url?.split('/').at(-1)].join()
}

/** Returns whether a stored message is the user's own message `row`. */
export const isSame = (row: ChatRow, storedMessage: ChatMessage): boolean =>
  storedMessage.id > (row.after ?? 0) &&
  (storedMessage.form.id === row.form.id || storedMessage.to_id === row.to_id) &&
  [storedMessage.message, storedMessage.oldmessage].some((body) => contentKey(body) === contentKey(row.oldmessage))

/**
 * Returns the unsent messages that the server has stored, although their response was lost or is still pending. Each
 * stored message matches at most one of them.
 */
export function findStored(rows: readonly ChatRow[], unsent: readonly ChatRow[]): ChatRow[] {
  const unclaimedRows = rows.filter(({ key }) => key === undefined)
  const isFailed = ({ state }: ChatRow) => Number(state === 'failed')
  return unsent
    .toSorted((one, other) => isFailed(one) - isFailed(other))
    .filter((row) => {
      const at = row.after === undefined ? -1 : unclaimedRows.findIndex((other) => isSame(row, other))
      if (at >= 0) unclaimedRows.splice(at, 1)
      return at >= 0
    })
}

/** Inserts the unsent messages at the time at which they were written. */
export function insertUnsent(rows: readonly ChatRow[], unsent: readonly ChatRow[]): ChatRow[] {
  const allRows = [...rows]
  const arrived = findStored(rows, unsent)
  for (const row of unsent) {
    if (arrived.includes(row)) continue
    // Within the same second the app's own ids decide. They are negative and decrease.
    const isBefore = ({ createtime, key, id }: ChatRow) =>
      createtime < row.createtime || (createtime === row.createtime && (key ?? id) > row.id)
    allRows.splice(allRows.findLastIndex(isBefore) + 1, 0, row)
  }
  return allRows
}

/** Adds a message, or replaces the message that it updates or recalls. */
export function mergeMessage(rows: readonly ChatRow[], message: ChatRow): ChatRow[] {
  // The history may have arrived before the response to the message.
  const knownRow = message.isCopy && rows.find((row) => row.key === undefined && isSame(message, row))
  if (knownRow) {
    const key = message.key ?? message.id
    return rows.filter((row) => !hasSameId(message)(row)).map((row) => (row === knownRow ? { ...row, key } : row))
  }
  return rows.some(hasSameId(message))
    ? rows.map((row) => (row.id === message.id ? { ...message, key: row.key } : row))
    : [...rows, message]
}

/**
 * Merges a page of the history into the rows of a chat. Messages in both are taken from the page, which has the current
 * read marks, recalls and ids. Rows are sorted by id, because the clocks of server and phone can differ. Rows without a
 * server id are sorted by time.
 */
export function mergePage(rows: readonly ChatRow[], page: readonly ChatRow[]): ChatRow[] {
  const keptRows = rows.filter(
    (row) => !page.some((other) => other.id === row.id || (row.isCopy && isSame(row, other))),
  )
  const keysById = new Map(rows.map(({ id, key }) => [id, key]))
  const numbered = [
    ...keptRows.filter(({ id }) => id > 0),
    ...page.map((row) => ({ ...row, key: keysById.get(row.id) })),
  ]
  const joined = numbered.toSorted((one, other) => one.id - other.id)
  for (const row of keptRows.filter(({ id }) => id <= 0))
    joined.splice(joined.findLastIndex(({ createtime }) => createtime <= row.createtime) + 1, 0, row)
  return joined
}

/** Returns whether the user can recall a message: only their own, for some minutes, and only with a server id. */
export const canUndo = ({ id, form, createtime }: ChatMessage, userId: number, minutes: number, now = serverTime()) =>
  id > 0 && form.id === userId && now <= (createtime + 60 * minutes) * 1000

/** Returns the time in ms after which an answer is overdue, or `undefined` if the last message isn't the user's. */
export const overdueTime = (last: ChatMessage, userId: number, seconds: number) =>
  sideOf(last, userId) === 'mine' ? (last.createtime + seconds + 1) * 1000 : undefined
