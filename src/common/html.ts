import { MOST_PICTURES } from './limits'

/** What users write their texts with. */
const TAGS = /^(p|div|h[1-6]|blockquote|pre|hr|br|ul|ol|li|a|span|font|b|strong|i|em|u|s|del|code|img|video|source)$/

/** More than anybody writes, and as much as is drawn at once. A film has a player, which is a page of its own. */
const MOST: Record<string, number> = { all: 2000, img: MOST_PICTURES, video: 2, source: 4 }
const DEEPEST = 15
/** A browser takes seconds for one without an end. */
const LONGEST_WORD = 1000
const WORD_ENDS = /[ \n\u4e00-\u9fff]/

/** What isn't there to be read; a tag with its end, its name and what else it says; words. */
const PARTS =
  /<!--[^]*?(?:-->|$)|<(script|style|svg)\b[^]*?(?:<\/\1\s*>|$)|<(\/?)([a-z!?][^\s/<>]*)((?:"[^"]*"|'[^']*'|[^<>])*)>?|([^<]+|<)/gi

/**
 * What HTML of users is made of. A short one can make a browser build a million elements, and hide some from whoever
 * counts them. So the browser reads one tag at a time, of those that are known, and of anything else the words stay.
 */
export function parseHtml(html: string): HTMLElement {
  const { body } = document.implementation.createHTMLDocument()
  const box = body.ownerDocument.createElement('div')
  const escape = (text: string) => text.replaceAll('<', '&lt;').replaceAll('>', '&gt;')
  const open: Element[] = [body]
  const left = { ...MOST }

  let words = ''
  let letters = 0
  function write() {
    if (!words) return
    box.innerHTML = escape(words)
    words = ''
    const text = Array.from(box.textContent, (letter) => {
      letters = WORD_ENDS.test(letter) ? 0 : (letters % LONGEST_WORD) + 1
      return letters < LONGEST_WORD ? letter : `${letter} `
    })
    open.at(-1)!.append(text.join(''))
  }

  for (const [, , end, tag = '', values = '', text = ''] of html.matchAll(PARTS)) {
    words += text
    const name = tag.toLowerCase()
    if (end) {
      const at = open.findLastIndex(({ localName }) => localName === name)
      if (at < 1) continue
      write()
      open.length = at
    } else if (TAGS.test(name) && left.all && left[name] !== 0 && open.length <= DEEPEST) {
      write()
      box.innerHTML = `<${name}${escape(values)}>`
      const element = box.firstElementChild
      if (!element) continue
      left.all--
      if (name in left) left[name]!--
      // Paragraphs and rows may leave out their end.
      if (/^(p|li)$/.test(name) && open.at(-1)!.localName === name) open.pop()
      open.at(-1)!.append(element)
      if (!/^(br|hr|img|source)$/.test(name)) open.push(element)
    }
  }
  write()
  return body
}
