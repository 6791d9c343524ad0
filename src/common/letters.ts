/** How many more letters a field takes. It counts an emoji as one. */
export const lettersLeft = (most: number, text: string) => most - [...text].length
