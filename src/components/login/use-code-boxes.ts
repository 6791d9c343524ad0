import { computed, ref } from 'vue'

export const CODE_LENGTH = 6

/** Manages the six input boxes of a code: their digits and the focus. */
export function useCodeBoxes(onComplete: (code: string) => void) {
  const digits = ref<string[]>([])
  /** The index of the focused box. */
  const focus = ref(0)
  const code = computed(() => digits.value.join(''))

  function inputCode(digit: number) {
    digits.value[focus.value] = String(digit)
    const isLast = focus.value === CODE_LENGTH - 1
    focus.value = isLast ? 0 : focus.value + 1
    if (isLast) onComplete(code.value)
  }

  function deleteCode() {
    digits.value.pop()
    // After a refused code, the first box has the focus, but the user deletes from the end.
    focus.value = focus.value ? focus.value - 1 : digits.value.length
  }

  function emptyCode() {
    digits.value = []
    focus.value = 0
  }

  /** Fills all boxes at once. Returns false if the text has another length. */
  function fill(text: string): boolean {
    if (text.length !== CODE_LENGTH) return false
    digits.value = [...text]
    focus.value = 0
    return true
  }

  return { digits, focus, code, inputCode, deleteCode, emptyCode, fill }
}
