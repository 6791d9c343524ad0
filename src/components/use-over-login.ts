import { hasSession } from '@/common/session'
import { onHide, onShow } from '@/platform/pages'

/** What a guest was choosing when another page came over it. A login builds the page anew. */
let covered: { name: string; choice: unknown } | undefined

/** Answers what a guest had chosen on the page of that name before the login. `read` tells it while there is something to keep. */
export function useOverLogin<Choice>(name: string, read: () => Choice | undefined): Choice | undefined {
  const last = covered?.name === name ? (covered.choice as Choice) : undefined
  onHide(() => {
    const choice = hasSession() ? undefined : read()
    if (choice) covered = { name, choice }
  })
  onShow(() => (covered = undefined))
  return last
}
