/** How many more letters a field takes. It counts an emoji as one. */
export const lettersLeft = (most: number, text: string) => most - [...text].length

export const firstLetters = (most: number, text: string) => [...text].slice(0, most).join('')

/** Cuts a text to what a line can show, since a browser lays out all that it gets. */
export const firstLine = (text: string) => firstLetters(100, text)

/**
 * Lets a field of the browser's own take what fits of the text that comes into it, since its `maxLength` counts an emoji
 * as two. Answers whether that is all of it.
 */
export function makeRoom({ data, isComposing, target }: InputEvent, most: number): boolean {
  const field = target as HTMLInputElement | HTMLTextAreaElement
  const { value, selectionStart, selectionEnd } = field
  // A line break comes without a text, and a word that is still being made stands there already.
  if (!data || isComposing) {
    field.maxLength = value.length + lettersLeft(most, value)
    return true
  }
  const keptText = value.slice(0, selectionStart ?? 0) + value.slice(selectionEnd ?? 0)
  const fitting = firstLetters(Math.max(0, lettersLeft(most, keptText)), data)
  field.maxLength = keptText.length + fitting.length
  return fitting === data
}
