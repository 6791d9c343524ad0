import { fewRareLetters, isRare, piecesOf } from '@/types/rare-letters'
import { MOST_PICTURES } from './limits'

/** The tags that users write their texts with. */
const TAGS = /^(p|div|h[1-6]|blockquote|pre|hr|br|ul|ol|li|a|span|font|b|strong|i|em|u|s|del|code|img|video|source)$/
/** Tags that stand within a line. Any other one counts as a paragraph, as other editors have many names for that. */
const IN_LINE =
  /[^a-z\d-]|^(a|abbr|b|bd[io]|big|cite|code|del|dfn|em|font|i|ins|kbd|label|mark|meta|nobr|q|r[pt]|ruby|s|samp|small|span|strike|strong|su[bp]|t[dht]|time|u|var|wbr)$/

/** How many elements a text may have, more than anybody writes. Each film loads a player, a page of its own. */
const MOST: Record<string, number> = { all: 2000, img: MOST_PICTURES, video: 2, source: 4 }
const DEEPEST = 14

/** Finds comments and scripts, which nobody reads; tags, with their slash, name and attributes; and words. */
const PARTS =
  /<!--[^]*?(?:-->|$)|<(script|style|svg)\b[^]*?(?:<\/\1\s*>|$)|<(\/?)([a-z!?][^\s/<>]*)((?:"[^"]*"|'[^']*'|[^<>])*)>?|([^<]+|<)/gi

/**
 * Reads the HTML of users. A short text can make a browser build a million elements, and hide some from whoever
 * counts them. So the browser reads one tag at a time, of those that are known, and of anything else the words stay.
 */
export function parseHtml(html: string): HTMLElement {
  const { body } = document.implementation.createHTMLDocument()
  const make = (name: string, text = '') => Object.assign(body.ownerDocument.createElement(name), { textContent: text })
  const box = make('div')
  const escape = (text: string) => text.replaceAll('<', '&lt;').replaceAll('>', '&gt;')
  const openElements: Element[] = [body]
  const tagsLeft = { ...MOST }
  const fewRare = fewRareLetters()

  let words = ''
  const isInLine = () => IN_LINE.test((openElements.at(-1)!.lastChild ?? openElements.at(-1)!).nodeName.toLowerCase())
  function write() {
    if (!words) return
    box.innerHTML = escape(words)
    words = ''
    let text = fewRare(box.textContent)
    // Programs begin a line where they write a tag, and people write several spaces.
    if (!isInLine()) text = text.replace(/^[ \t\r]*(\n[ \t\r\n]*|$)/, '')
    const isCode = openElements.some(({ localName }) => localName === 'pre')
    text = text.replace(/\n[ \t]*|\t| {2,}/g, (gap) => {
      if (gap.startsWith('\n')) return gap
      if (gap === '\t') return isCode ? gap : '\u2003'
      return `${'\u00a0'.repeat(gap.length - 1)} `
    })
    if (text)
      openElements.at(-1)!.append(...piecesOf(text).map((piece) => (isRare(piece) ? make('bdi', piece) : piece)))
  }

  for (const [, , end, tag = '', values = '', text = ''] of html.matchAll(PARTS)) {
    words += text
    if (!tag) continue
    const tagName = tag.toLowerCase()
    const name = TAGS.test(tagName) || IN_LINE.test(tagName) ? tagName : 'p'
    if (/^t[dh]$/.test(name) && !end && (words.trim() || isInLine())) words += '\u2003'
    if (end) {
      const at = openElements.findLastIndex(({ localName }) => localName === name)
      if (at < 1) continue
      write()
      // An empty paragraph is an empty line.
      if (/^(p|h\d)$/.test(tagName) && !openElements[at]!.hasChildNodes()) openElements[at]!.append(make('br'))
      openElements.length = at
    } else if (TAGS.test(name) && tagsLeft.all && tagsLeft[name] !== 0) {
      write()
      box.innerHTML = `<${name}${escape(values)}>`
      const element = box.firstElementChild
      if (!element) continue
      tagsLeft.all--
      if (name in tagsLeft) tagsLeft[name]!--
      // Paragraphs and rows may leave out their end.
      if (/^(p|li)$/.test(name) && openElements.at(-1)!.localName === name) openElements.pop()
      openElements.splice(DEEPEST)
      openElements.at(-1)!.append(element)
      if (!/^(br|hr|img|source)$/.test(name)) openElements.push(element)
    }
  }
  write()
  for (const empty of body.querySelectorAll('p:empty')) empty.remove()
  return body
}
