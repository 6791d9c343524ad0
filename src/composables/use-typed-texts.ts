import { reactive } from 'vue'
import { useUnsaved } from './use-unsaved'

/** What is typed to each of several records, by their ids, until it is sent. */
export function useTypedTexts() {
  const texts = reactive<Record<number, string>>({})
  useUnsaved(
    () => Object.entries(texts).filter(([, text]) => text),
    (typed) => Object.assign(texts, Object.fromEntries(typed)),
  )
  return texts
}
