/**
 * People here write Chinese, Latin, Japanese and Korean letters, signs and emoji. Letters of other scripts are for
 * names, and for faces like (๑•̀ㅂ•́)و✧: browsers take minutes for a long text of them, or of whatever turns its
 * direction.
 */
const usual = ['Common', 'Inherited', 'Latin', 'Greek', 'Cyrillic', 'Han', 'Hiragana', 'Katakana', 'Hangul']
const RARE = String.raw`(?:[^${usual.map((name) => `\\p{scx=${name}}`).join('')}]|[\u0590-\u08ff\u200e\u200f\u202a-\u202e\u2066-\u2069\u{1e000}-\u{1efff}])`
const letters = new RegExp(RARE, 'gu')
/** A number within a sentence belongs to it. It begins after a space, where a line can end: Safari needs that. */
const words = new RegExp(`(${RARE}(?:(?: \\d[ -@]{0,15}|\\P{L}{0,2})${RARE})*)`, 'u')

/** More than a name, a face or a sentence has. */
const MOST = 200

/** Shows a text, which may come in pieces, with few rare letters, and one and the same sign for all others. */
export function fewRareLetters() {
  let left = MOST
  return (text: string) => text.replace(letters, (letter) => (left-- > 0 ? letter : '□'))
}

/** Some letters, and the rest of an emoji that is made of several. */
const piecePattern = /[^]{0,200}[^\u200d](?:\u200d[^]?|[\p{M}\p{EMod}\u{e0020}-\u{e007f}]){0,9}|\u200d+/gu

/**
 * A text in the pieces that it is shown in, since what a browser does to one takes it minutes where that is endless.
 * Rare words are pieces of their own, each for a `<bdi>`: they mustn't turn what stands around them.
 */
export const piecesOf = (text: string): string[] =>
  text.split(words).flatMap((part, at) => (at % 2 ? part : (part.match(piecePattern) ?? [])))

export const isRare = (piece: string) => words.test(piece)
