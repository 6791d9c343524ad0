import { serverTime } from '@/platform/clock'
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

/** A text by which a message is recognised. The file name of a picture or a voice is the same on every host. */
function markOf(body: ChatMessage['oldmessage']): string {
  const { text, address, fileId, url } = Object(body?.content) as Partial<Record<string, string>>
  return [body?.type, text ?? address ?? fileId ?? url?.split('/').at(-1)].join()
}

/** Whether a message of the server's is one that the app has written itself. */
export const isSame = (row: ChatRow, storedMessage: ChatMessage): boolean =>
  storedMessage.id > (row.after ?? 0) &&
  (storedMessage.form.id === row.form.id || storedMessage.to_id === row.to_id) &&
  [storedMessage.message, storedMessage.oldmessage].some((body) => markOf(body) === markOf(row.oldmessage))

/**
 * The unsent messages that the server has after all: their answer was lost, or isn't there yet. Each of its
 * messages stands for one of them, unless it is known to be another's.
 */
export function arrivedOf(rows: readonly ChatRow[], unsent: readonly ChatRow[]): ChatRow[] {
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

/** Puts unsent messages where they were written. */
export function withUnsent(rows: readonly ChatRow[], unsent: readonly ChatRow[]): ChatRow[] {
  const allRows = [...rows]
  const arrived = arrivedOf(rows, unsent)
  for (const row of unsent) {
    if (arrived.includes(row)) continue
    // For messages of the same second the app's own numbers decide, which count down.
    const isBefore = ({ createtime, key, id }: ChatRow) =>
      createtime < row.createtime || (createtime === row.createtime && (key ?? id) > row.id)
    allRows.splice(allRows.findLastIndex(isBefore) + 1, 0, row)
  }
  return allRows
}

/** Adds a message, or puts it in the place of the one that it renews or recalls. */
export function withMessage(rows: readonly ChatRow[], message: ChatRow): ChatRow[] {
  // The history may have brought the message before its own answer came.
  const knownRow = message.isCopy && rows.find((row) => row.key === undefined && isSame(message, row))
  if (knownRow) {
    const key = message.key ?? message.id
    return rows.filter((row) => !isOf(message)(row)).map((row) => (row === knownRow ? { ...row, key } : row))
  }
  return rows.some(isOf(message))
    ? rows.map((row) => (row.id === message.id ? { ...message, key: row.key } : row))
    : [...rows, message]
}

/**
 * Joins a page of the history to what a chat shows: what has come live may stand in both, and the page knows better what
 * was read or recalled, and the numbers of copies. The server's numbers rise, while its clock and the phone's may differ;
 * what has no number yet stands by its time.
 */
export function withPage(rows: readonly ChatRow[], page: readonly ChatRow[]): ChatRow[] {
  const keptRows = rows.filter(
    (row) => !page.some((other) => other.id === row.id || (row.isCopy && isSame(row, other))),
  )
  const known = new Map(rows.map(({ id, key }) => [id, key]))
  const numbered = [...keptRows.filter(({ id }) => id > 0), ...page.map((row) => ({ ...row, key: known.get(row.id) }))]
  const joined = numbered.toSorted((one, other) => one.id - other.id)
  for (const row of keptRows.filter(({ id }) => id <= 0))
    joined.splice(joined.findLastIndex(({ createtime }) => createtime <= row.createtime) + 1, 0, row)
  return joined
}

/** A message can be taken back by who sent it, for some minutes, if its number is known. */
export const canUndo = ({ id, form, createtime }: ChatMessage, userId: number, minutes: number, now = serverTime()) =>
  id > 0 && form.id === userId && now <= (createtime + 60 * minutes) * 1000

/** The moment, in ms, from which the user has waited too long for an answer; nothing after a message of others. */
export const lateFrom = (last: ChatMessage, userId: number, seconds: number) =>
  sideOf(last, userId) === 'mine' ? (last.createtime + seconds + 1) * 1000 : undefined
