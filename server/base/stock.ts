import { randomUUID } from 'node:crypto'
import { HTTPException } from 'hono/http-exception'
import { limit } from './limit'
import { passing } from './passing'
import { allStates, inEachWorld, state, withInner } from './world'

/** Files that users send lie in the memory of this process, which all worlds share. */

const ROOM = 1024 ** 3
/** What the smallest file counts for: there can't be millions of them. */
const LEAST = 10_000

interface Kept {
  user_id: number
}

const stocks: { files: () => Map<string, Kept>; sizeOf: (file: never) => number }[] = []

/** Files that no record names yet, since the form that they were sent for may still be open. */
const unused = passing<true>()

/** A record names the file from now on. */
export const claimFile = unused.delete

/** Files by their name, which has an id that no other one has. */
export function stock<File extends Kept>(sizeOf: (file: File) => number) {
  class Stock extends Map<string, File> {
    override set(name: string, file: File) {
      unused.set(name, true, 60)
      return super.set(name, file)
    }
  }
  const files = state(() => new Stock())
  stocks.push({ files, sizeOf })
  return files
}

const sum = (sizes: number[]) => sizes.reduce((all, size) => all + size, 0)

/** What the files of this world take, or those of one user. */
const taken = (user_id?: number) =>
  sum(
    stocks.flatMap(({ files, sizeOf }) =>
      Array.from(files().values())
        .filter((file) => user_id === undefined || file.user_id === user_id)
        .map((file) => Math.max(sizeOf(file as never), LEAST)),
    ),
  )

/** Nobody has more than stays free for all others, so that there is always some. */
const hasRoom = (user_id: number, size: number) =>
  taken(user_id) + size <= ROOM - sum(inEachWorld(() => taken())) - size

const ID = /[\w-]{32,}/g

/** All that records name. */
const namedIds = () =>
  new Set(withInner(allStates()).flatMap((value) => (typeof value === 'string' && value.match(ID)) || []))

/** Lets go of files that were for something that is deleted by now, or that nobody has finished. */
function tidy() {
  const ids = namedIds()
  for (const { files } of stocks)
    for (const name of files().keys())
      if (!unused.get(name) && !name.match(ID)?.some((id) => ids.has(id))) files().delete(name)
}

/** Each goes through all that there is, while everybody waits. */
const tidied = limit(10, 1)

/** Refuses what the user has no room left for. */
export function checkRoom(user_id: number, size: number) {
  if (hasRoom(user_id, size)) return
  const name = String(user_id)
  if (!tidied.isReached(name)) {
    tidied.count(name)
    tidy()
  }
  if (!hasRoom(user_id, size))
    throw new HTTPException(507, { message: '上传空间不足，请选择较小的文件，或删除旧作品、动态后重试' })
}

const arriving = stock<Kept & { size: number }>(({ size }) => size)

/** Holds room for what is still on its way. */
export async function withRoom<Result>(user_id: number, size: number, read: () => Promise<Result>): Promise<Result> {
  checkRoom(user_id, size)
  const name = randomUUID()
  arriving().set(name, { user_id, size })
  try {
    return await read()
  } finally {
    arriving().delete(name)
  }
}
