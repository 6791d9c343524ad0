/**
 * Users normally write Chinese, Latin, Japanese and Korean letters, symbols and emoji. Letters of other scripts are
 * rare: they occur in names and in kaomoji such as (๑•̀ㅂ•́)و✧. Browsers need minutes to lay out a long text of them, or
 * of characters that change the text direction.
 */
const usual = ['Common', 'Inherited', 'Latin', 'Greek', 'Cyrillic', 'Han', 'Hiragana', 'Katakana', 'Hangul']
const RARE = String.raw`(?:[^${usual.map((name) => `\\p{scx=${name}}`).join('')}]|[\u0590-\u08ff\u200e\u200f\u202a-\u202e\u2066-\u2069\u{1e000}-\u{1efff}])`
const letters = new RegExp(RARE, 'gu')
/**
 * A run of rare letters. It can include numbers, but only after a space: lines can break there, and Safari needs
 * minutes to lay out a long run without line breaks.
 */
const words = new RegExp(`(${RARE}(?:(?: \\d[ -@]{0,15}|\\P{L}{0,2})${RARE})*)`, 'u')

/** No name, kaomoji or sentence has that many rare letters. */
const MAX_RARE_LETTERS = 200

/** Returns a function that replaces rare letters with "□" after the first `MAX_RARE_LETTERS` of all its calls. */
export function limitRareLetters() {
  let left = MAX_RARE_LETTERS
  return (text: string) => text.replace(letters, (letter) => (left-- > 0 ? letter : '□'))
}

/** Up to some 200 characters. An emoji that consists of several characters isn't split. */
const piecePattern = /[^]{0,200}[^\u200d](?:\u200d[^]?|[\p{M}\p{EMod}\u{e0020}-\u{e007f}]){0,9}|\u200d+/gu

/**
 * Splits a text into short pieces for display, because browsers need minutes to lay out a very long one. Words of rare
 * letters are separate pieces for `<bdi>` elements, so that they don't change the direction of the text around them.
 */
export const splitForDisplay = (text: string): string[] =>
  text.split(words).flatMap((part, at) => (at % 2 ? part : (part.match(piecePattern) ?? [])))

export const isRare = (piece: string) => words.test(piece)
