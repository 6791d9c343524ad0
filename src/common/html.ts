import { limitRareLetters, isRare, splitForDisplay } from '@/types/rare-letters'
import { DEFAULT_MAX_PICTURES } from './limits'

/** The tags that the text editor writes. */
const KNOWN_TAGS =
  /^(p|div|h[1-6]|blockquote|pre|hr|br|ul|ol|li|a|span|font|b|strong|i|em|u|s|del|code|img|video|source)$/
/**
 * Inline tags. Every other unknown tag becomes a paragraph, because other editors name their paragraphs in many ways.
 */
const INLINE_TAGS =
  /[^a-z\d-]|^(a|abbr|b|bd[io]|big|cite|code|del|dfn|em|font|i|ins|kbd|label|mark|meta|nobr|q|r[pt]|ruby|s|samp|small|span|strike|strong|su[bp]|t[dht]|time|u|var|wbr)$/

/** Limits on the number of elements, above what anybody writes. Each video loads a player in a frame of its own. */
const MAX_ELEMENTS: Record<string, number> = { all: 2000, img: DEFAULT_MAX_PICTURES, video: 2, source: 4 }
const MAX_DEPTH = 14

/** Matches comments and scripts, which are dropped; tags, with their slash, name and attributes; and text. */
const TOKENS =
  /<!--[^]*?(?:-->|$)|<(script|style|svg)\b[^]*?(?:<\/\1\s*>|$)|<(\/?)([a-z!?][^\s/<>]*)((?:"[^"]*"|'[^']*'|[^<>])*)>?|([^<]+|<)/gi

/**
 * Parses the HTML that users write. A short text can make a browser build a million elements, or hide elements from
 * code that counts them. So the browser parses one known tag at a time, and only the text remains of all others.
 */
export function parseHtml(html: string): HTMLElement {
  const { body } = document.implementation.createHTMLDocument()
  const createElement = (name: string, text = '') =>
    Object.assign(body.ownerDocument.createElement(name), { textContent: text })
  const box = createElement('div')
  const escape = (text: string) => text.replaceAll('<', '&lt;').replaceAll('>', '&gt;')
  const openElements: Element[] = [body]
  const tagsLeft = { ...MAX_ELEMENTS }
  const fewRare = limitRareLetters()

  let pendingText = ''
  const isInLine = () =>
    INLINE_TAGS.test((openElements.at(-1)!.lastChild ?? openElements.at(-1)!).nodeName.toLowerCase())
  function flushText() {
    if (!pendingText) return
    box.innerHTML = escape(pendingText)
    pendingText = ''
    let text = fewRare(box.textContent)
    // Drop line breaks and indentation between tags, but keep the spaces that people type.
    if (!isInLine()) text = text.replace(/^[ \t\r]*(\n[ \t\r\n]*|$)/, '')
    const isCode = openElements.some(({ localName }) => localName === 'pre')
    text = text.replace(/\n[ \t]*|\t| {2,}/g, (gap) => {
      if (gap.startsWith('\n')) return gap
      if (gap === '\t') return isCode ? gap : '\u2003'
      return `${'\u00a0'.repeat(gap.length - 1)} `
    })
    if (text)
      openElements
        .at(-1)!
        .append(...splitForDisplay(text).map((piece) => (isRare(piece) ? createElement('bdi', piece) : piece)))
  }

  for (const [, , end, tag = '', attributes = '', text = ''] of html.matchAll(TOKENS)) {
    pendingText += text
    if (!tag) continue
    const tagName = tag.toLowerCase()
    const name = KNOWN_TAGS.test(tagName) || INLINE_TAGS.test(tagName) ? tagName : 'p'
    if (/^t[dh]$/.test(name) && !end && (pendingText.trim() || isInLine())) pendingText += '\u2003'
    if (end) {
      const at = openElements.findLastIndex(({ localName }) => localName === name)
      if (at < 1) continue
      flushText()
      // An empty paragraph is shown as an empty line.
      if (/^(p|h\d)$/.test(tagName) && !openElements[at]!.hasChildNodes()) openElements[at]!.append(createElement('br'))
      openElements.length = at
    } else if (KNOWN_TAGS.test(name) && tagsLeft.all && tagsLeft[name] !== 0) {
      flushText()
      box.innerHTML = `<${name}${escape(attributes)}>`
      const element = box.firstElementChild
      if (!element) continue
      tagsLeft.all--
      if (name in tagsLeft) tagsLeft[name]!--
      // The end tags of paragraphs and list items are optional.
      if (/^(p|li)$/.test(name) && openElements.at(-1)!.localName === name) openElements.pop()
      openElements.splice(MAX_DEPTH)
      openElements.at(-1)!.append(element)
      if (!/^(br|hr|img|source)$/.test(name)) openElements.push(element)
    }
  }
  flushText()
  for (const empty of body.querySelectorAll('p:empty')) empty.remove()
  return body
}
