/** What the windows of the app do one at a time. Pages without a safe connection know nothing of each other. */
const { locks } = navigator as Partial<Navigator>

/** Does it, unless another window is at it. */
export const whenFree = <T>(task: string, run: () => Promise<T>): Promise<T | undefined> =>
  locks ? locks.request(task, { ifAvailable: true }, async (lock) => (lock ? run() : undefined)) : run()

/** Does it once no other window is at it. */
export const inTurn = async <T>(task: string, run: () => Promise<T>): Promise<T> =>
  locks ? locks.request(task, run) : run()

/** What any window is at. */
export const tasksUnderWay = async () => new Set((await locks?.query())?.held?.map(({ name }) => name))

/** Waits until no window is at it any more, or has closed. */
export const untilFree = async (task: string) => locks?.request(task, () => {})
