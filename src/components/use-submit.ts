import { readonly, ref } from 'vue'
import { finishRoad, open, usePage } from '@/platform/pages'
import type { Given } from '@/types/given'
import { useAction } from './use-action'
import { useUnsaved } from './use-unsaved'

/**
 * For the page of a form that is sent once: asks before what was typed is lost, as `useUnsaved` does. `send` answers
 * the page that follows, or nothing when something is missing. Then no key leads back to the form.
 */
export function useSubmit<Typed>(
  read: () => Typed,
  send: () => Promise<string | undefined>,
  more: {
    /** What that page is given. */
    given?: Given
    write?: (typed: Typed) => void
    /** How the paths of the pages begin that are done with it, unless it is this one alone. */
    road?: () => string[]
  } = {},
) {
  const { path, isOnTop } = usePage()
  const markSaved = useUnsaved(read, more.write)
  const isSent = ref(false)

  const [submit, isSending] = useAction(async () => {
    const next = isSent.value ? undefined : await send()
    if (!next) return
    isSent.value = true
    markSaved()
    finishRoad(...(more.road?.() ?? [path]))
    if (isOnTop()) open(next, more.given)
  })
  return { submit, isSending, isSent: readonly(isSent) }
}
