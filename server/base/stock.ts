import { inEachWorld, state } from './world'

/** Files that users send lie in the memory of this process, which all worlds share. */

const ROOM = 1024 ** 3
/** What the smallest file counts for: there can't be millions of them. */
const LEAST = 10_000

interface Kept {
  user_id: number
  size: number
  drop: () => void
}

/** What there is in a world, the oldest first. */
const stocks: (() => Kept[])[] = []

/** For a file that has no room, whoever has sent the most has to make it. */
function makeRoom(size: number) {
  const all = stocks.flatMap((list) => inEachWorld(list).flat())
  let missing = all.reduce((sum, file) => sum + file.size, size) - ROOM
  if (missing <= 0) return

  const taken = new Map<number, number>()
  for (const { user_id, size } of all) taken.set(user_id, (taken.get(user_id) ?? 0) + size)
  const most = Math.max(...taken.values())
  for (const { user_id, size, drop } of all) {
    if (missing <= 0) return
    if (taken.get(user_id) !== most) continue
    drop()
    missing -= size
  }
}

/** Files by their name, for as long as there is room for them. */
export function stock<File extends { user_id: number }>(sizeOf: (file: File) => number) {
  class Stock extends Map<string, File> {
    override set(name: string, file: File) {
      makeRoom(sizeOf(file))
      return super.set(name, file)
    }
  }
  const read = state(() => new Stock())
  stocks.push(() => {
    const files = read()
    return Array.from(files, ([name, file]) => ({
      user_id: file.user_id,
      size: Math.max(sizeOf(file), LEAST),
      drop: () => files.delete(name),
    }))
  })
  return read
}
