import { randomUUID } from 'node:crypto'
import { HTTPException } from 'hono/http-exception'
import { limit } from './limit'
import { expiringMap } from './expiring-map'
import { allStates, inEachWorld, state, withInner } from './world'

/** Files that users send are kept in the memory of this process. All worlds share its room. */

const ROOM = 1024 ** 3
/** A smaller file counts as this many bytes, so that there can't be millions of them. */
const LEAST = 10_000

interface Kept {
  user_id: number
}

const stocks: { files: () => Map<string, Kept>; sizeOf: (file: never) => number }[] = []

/** Files that were sent within the last hour and may belong to a form that is still open: no record names them yet. */
const unclaimedFiles = expiringMap<true>()

/** Called when a record names the file, which then stays for as long as the record does. */
export const claimFile = unclaimedFiles.delete

/** Files by their name, which contains a unique id. */
export function stock<File extends Kept>(sizeOf: (file: File) => number) {
  class Stock extends Map<string, File> {
    override set(name: string, file: File) {
      unclaimedFiles.set(name, true, 60)
      return super.set(name, file)
    }
  }
  const files = state(() => new Stock())
  stocks.push({ files, sizeOf })
  return files
}

const sum = (sizes: number[]) => sizes.reduce((all, size) => all + size, 0)

/** The bytes that all files of this world take, or only those of one user. */
const sizeTaken = (user_id?: number) =>
  sum(
    stocks.flatMap(({ files, sizeOf }) =>
      Array.from(files().values())
        .filter((file) => user_id === undefined || file.user_id === user_id)
        .map((file) => Math.max(sizeOf(file as never), LEAST)),
    ),
  )

/** What one user takes must leave as much room for all others. */
const hasRoom = (user_id: number, size: number) =>
  sizeTaken(user_id) + size <= ROOM - sum(inEachWorld(() => sizeTaken())) - size

const ID = /[\w-]{32,}/g

/** The ids of all files that a record still names. */
const namedIds = () =>
  new Set(withInner(allStates()).flatMap((value) => (typeof value === 'string' && value.match(ID)) || []))

/** Deletes files whose record is deleted, and those of forms that were never sent. */
function tidy() {
  const ids = namedIds()
  for (const { files } of stocks)
    for (const name of files().keys())
      if (!unclaimedFiles.get(name) && !name.match(ID)?.some((id) => ids.has(id))) files().delete(name)
}

/** Tidying up reads all records while everybody else waits, so each user can cause it only ten times a minute. */
const tidyLimit = limit(10, 1)

/** Refuses a file when the user has no room left for it. */
export function checkRoom(user_id: number, size: number) {
  if (hasRoom(user_id, size)) return
  const name = String(user_id)
  if (!tidyLimit.isReached(name)) {
    tidyLimit.count(name)
    tidy()
  }
  if (!hasRoom(user_id, size))
    throw new HTTPException(507, { message: '上传空间不足，请选择较小的文件，或删除旧作品、动态后重试' })
}

const arrivingFiles = stock<Kept & { size: number }>(({ size }) => size)

/** Reserves the room for a file while it is still arriving. */
export async function withRoom<Result>(user_id: number, size: number, read: () => Promise<Result>): Promise<Result> {
  checkRoom(user_id, size)
  const name = randomUUID()
  arrivingFiles().set(name, { user_id, size })
  try {
    return await read()
  } finally {
    arrivingFiles().delete(name)
  }
}
