/** What a form takes where it says nothing else. The server refuses more. */

export const MOST_LETTERS = 500
export const MOST_PICTURES = 50
