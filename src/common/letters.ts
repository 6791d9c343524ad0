/** Returns how many more letters a field takes. An emoji counts as one. */
export const lettersLeft = (most: number, text: string) => most - [...text].length

export const firstLetters = (most: number, text: string) => [...text].slice(0, most).join('')

/** Cuts a text to what one line can show, because a browser lays out all of a longer text. */
export const firstLine = (text: string) => firstLetters(100, text)

/**
 * Handles `beforeinput`: sets the field's `maxLength` so that it takes as much of the new text as fits. The browser
 * counts an emoji as two letters, the app as one. Returns whether the whole text fits.
 */
export function limitInput({ data, isComposing, target }: InputEvent, most: number): boolean {
  const field = target as HTMLInputElement | HTMLTextAreaElement
  const { value, selectionStart, selectionEnd } = field
  // A line break has no `data`, and the text of an input method is already in the field.
  if (!data || isComposing) {
    field.maxLength = value.length + lettersLeft(most, value)
    return true
  }
  const keptText = value.slice(0, selectionStart ?? 0) + value.slice(selectionEnd ?? 0)
  const fitting = firstLetters(Math.max(0, lettersLeft(most, keptText)), data)
  field.maxLength = keptText.length + fitting.length
  return fitting === data
}
