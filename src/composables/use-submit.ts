import { readonly, ref } from 'vue'
import { finishFlow, open, usePage } from '@/platform/pages/index'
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
  options: {
    /** What the page that follows is given. */
    given?: Given
    write?: (typed: Typed) => void
    /** Pages whose paths begin like this are over once the form is sent; by default only the form. */
    road?: () => string[]
  } = {},
) {
  const { path, isOnTop } = usePage()
  const markSaved = useUnsaved(read, options.write)
  const isSent = ref(false)

  const [submit, isSending] = useAction(async () => {
    const nextPage = isSent.value ? undefined : await send()
    if (!nextPage) return
    isSent.value = true
    markSaved()
    finishFlow(...(options.road?.() ?? [path]))
    if (isOnTop()) open(nextPage, options.given)
  })
  return { submit, isSending, isSent: readonly(isSent) }
}
