/** Tasks that only one window of the app may do at a time. */

let answer: Promise<LockManager | undefined> | undefined

/** The browser's locks. Pages without HTTPS have none, nor have users who block what sites store. */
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

/** Runs a task, unless another window is at it. */
export async function whenFree<T>(task: string, run: () => Promise<T>): Promise<T | undefined> {
  const locks = await locksOfApp()
  return locks ? locks.request(task, { ifAvailable: true }, async (lock) => (lock ? run() : undefined)) : run()
}

/** Runs a task once no other window is at it. */
export async function inTurn<T>(task: string, run: () => Promise<T>): Promise<T> {
  const locks = await locksOfApp()
  return locks ? locks.request(task, run) : run()
}

/** Names of the tasks that any window is doing now. */
export const tasksUnderWay = async () => new Set((await (await locksOfApp())?.query())?.held?.map(({ name }) => name))

/** Waits until the window that is at a task has finished it, or was closed. */
export const untilFree = async (task: string) => (await locksOfApp())?.request(task, () => {})
