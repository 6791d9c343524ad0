/** How many more letters a field takes. It counts an emoji as one. */
export const lettersLeft = (most: number, text: string) => most - [...text].length

/** As much of a text as a field takes. */
export const firstLetters = (most: number, text: string) => [...text].slice(0, most).join('')

/** The `maxlength` of the browser's own fields, which count an emoji as two. */
export const lengthFor = (most: number, text: string) => text.length + lettersLeft(most, text)
