import { readonly, ref } from 'vue'
import { finishFlow, open, usePage } from '@/platform/pages/index'
import type { Given } from '@/types/given'
import { useAction } from './use-action'
import { useUnsaved } from './use-unsaved'

/**
 * For a form that can be sent only once: after that, no key leads back to it. Until then it asks before input gets
 * lost, as `useUnsaved` does. `send` returns the address of the next page, or nothing if the form is incomplete.
 */
export function useSubmit<Typed>(
  getInput: () => Typed,
  send: () => Promise<string | undefined>,
  options: {
    /** What is handed to the next page. */
    given?: Given
    restoreInput?: (typed: Typed) => void
    /** The beginnings of the paths of all pages that close once the form is sent. By default only the form closes. */
    flow?: () => string[]
  } = {},
) {
  const { path, isOnTop } = usePage()
  const markSaved = useUnsaved(getInput, options.restoreInput)
  const isSent = ref(false)

  const [submit, isSending] = useAction(async () => {
    const nextPage = isSent.value ? undefined : await send()
    if (!nextPage) return
    isSent.value = true
    markSaved()
    finishFlow(...(options.flow?.() ?? [path]))
    if (isOnTop()) open(nextPage, options.given)
  })
  return { submit, isSending, isSent: readonly(isSent) }
}
