/** What the windows of the app do one at a time. */

let answer: Promise<LockManager | undefined> | undefined

/** There are none for pages without a safe connection, and for users who block what sites store. */
async function askForLocks() {
  const { locks } = navigator as Partial<Navigator>
  try {
    await locks?.query()
    return locks
  } catch {
    return undefined
  }
}
const locksOfApp = () => (answer ??= askForLocks())

/** Does it, unless another window is at it. */
export async function whenFree<T>(task: string, run: () => Promise<T>): Promise<T | undefined> {
  const locks = await locksOfApp()
  return locks ? locks.request(task, { ifAvailable: true }, async (lock) => (lock ? run() : undefined)) : run()
}

/** Does it once no other window is at it. */
export async function inTurn<T>(task: string, run: () => Promise<T>): Promise<T> {
  const locks = await locksOfApp()
  return locks ? locks.request(task, run) : run()
}

/** What any window is at. */
export const tasksUnderWay = async () => new Set((await (await locksOfApp())?.query())?.held?.map(({ name }) => name))

/** Waits until no window is at it any more, or has closed. */
export const untilFree = async (task: string) => (await locksOfApp())?.request(task, () => {})
