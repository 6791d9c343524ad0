import { randomUUID } from 'node:crypto'
import { HTTPException } from 'hono/http-exception'
import { limit } from './limit'
import { expiringMap } from './expiring-map'
import { allStates, inEachWorld, state, withNestedValues } from './world'

/** Stores uploaded files in the memory of this process. All worlds share the available space. */

const TOTAL_SPACE = 1024 ** 3
/** The minimum size that a file counts as, so that nobody can store millions of small files. */
const MIN_FILE_SIZE = 10_000

interface Kept {
  user_id: number
}

const stores: { files: () => Map<string, Kept>; sizeOf: (file: never) => number }[] = []

/** Files from the last hour that no record refers to yet. They may belong to a form that is still open. */
const unclaimedFiles = expiringMap<true>()

/** Called when a record refers to the file. From then on, the file is kept as long as the record. */
export const keepFile = unclaimedFiles.delete

/** Creates a store of files by name. Each name contains a unique id. */
export function fileStore<File extends Kept>(sizeOf: (file: File) => number) {
  class Files extends Map<string, File> {
    override set(name: string, file: File) {
      unclaimedFiles.set(name, true, 60)
      return super.set(name, file)
    }
  }
  const files = state(() => new Files())
  stores.push({ files, sizeOf })
  return files
}

const sum = (sizes: number[]) => sizes.reduce((all, size) => all + size, 0)

/** Returns the total size of all files in this world, or of one user's files. */
const sizeTaken = (user_id?: number) =>
  sum(
    stores.flatMap(({ files, sizeOf }) =>
      Array.from(files().values())
        .filter((file) => user_id === undefined || file.user_id === user_id)
        .map((file) => Math.max(sizeOf(file as never), MIN_FILE_SIZE)),
    ),
  )

/** Returns whether the file fits. A user may take at most half of the space that the other files leave free. */
const hasSpace = (user_id: number, size: number) =>
  sizeTaken(user_id) + size <= TOTAL_SPACE - sum(inEachWorld(() => sizeTaken())) - size

const ID = /[\w-]{32,}/g

/** Returns the ids of all files that records refer to. */
const namedIds = () =>
  new Set(withNestedValues(allStates()).flatMap((value) => (typeof value === 'string' && value.match(ID)) || []))

/** Deletes files that no record refers to, such as those of deleted records and unsent forms. */
function deleteUnusedFiles() {
  const ids = namedIds()
  for (const { files } of stores)
    for (const name of files().keys())
      if (!unclaimedFiles.get(name) && !name.match(ID)?.some((id) => ids.has(id))) files().delete(name)
}

/**
 * `deleteUnusedFiles` reads all records and blocks other requests, so each user can cause it only ten times a minute.
 */
const deletionLimit = limit(10, 1)

/** Refuses a file if the user has no space left for it. */
export function checkSpace(user_id: number, size: number) {
  if (hasSpace(user_id, size)) return
  const name = String(user_id)
  if (!deletionLimit.isReached(name)) {
    deletionLimit.count(name)
    deleteUnusedFiles()
  }
  if (!hasSpace(user_id, size))
    throw new HTTPException(507, { message: '上传空间不足，请选择较小的文件，或删除旧作品、动态后重试' })
}

const arrivingFiles = fileStore<Kept & { size: number }>(({ size }) => size)

/** Reserves the space for a file while it is uploading. */
export async function withReservedSpace<Result>(
  user_id: number,
  size: number,
  read: () => Promise<Result>,
): Promise<Result> {
  checkSpace(user_id, size)
  const name = randomUUID()
  arrivingFiles().set(name, { user_id, size })
  try {
    return await read()
  } finally {
    arrivingFiles().delete(name)
  }
}
