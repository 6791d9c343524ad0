import { reactive } from 'vue'
import { useUnsaved } from './use-unsaved'

/** Returns the unsent texts that the user has typed for several records, by record id. */
export function useTypedTexts() {
  const texts = reactive<Record<number, string>>({})
  useUnsaved(
    () => Object.entries(texts).filter(([, text]) => text),
    (typed) => Object.assign(texts, Object.fromEntries(typed)),
  )
  return texts
}
