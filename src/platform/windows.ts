/** Coordinates tasks that only one browser window may run at a time. */

let lockManager: Promise<LockManager | undefined> | undefined

/** Returns the browser's lock manager. It is missing without HTTPS or if the user blocks site data. */
async function findLocks() {
  const { locks } = navigator as Partial<Navigator>
  try {
    await locks?.query()
    return locks
  } catch {
    return undefined
  }
}
const locksOfApp = () => (lockManager ??= findLocks())

/** Runs a task unless another window is running it. */
export async function runIfFree<T>(task: string, run: () => Promise<T>): Promise<T | undefined> {
  const locks = await locksOfApp()
  return locks ? locks.request(task, { ifAvailable: true }, async (lock) => (lock ? run() : undefined)) : run()
}

/** Runs a task as soon as no other window is running it. */
export async function runInTurn<T>(task: string, run: () => Promise<T>): Promise<T> {
  const locks = await locksOfApp()
  return locks ? locks.request(task, run) : run()
}

/** Returns the names of the tasks that are running in any window. */
export const runningTasks = async () => new Set((await (await locksOfApp())?.query())?.held?.map(({ name }) => name))

/** Waits until a task that runs in another window has finished, or that window is closed. */
export const waitUntilFree = async (task: string) => (await locksOfApp())?.request(task, () => {})
