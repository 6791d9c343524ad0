import DOMPurify from 'dompurify'
import { parseHtml } from '@/common/html'
import { isPlatformMedia, oss } from '@/common/images'
import { DEFAULT_MAX_LETTERS } from '@/common/limits'

/** The allowed tags. Of other tags only the text stays. */
const TAGS =
  'h1 h2 h3 h4 h5 h6 p div section article main aside nav header footer address center blockquote pre hr br ' +
  'ul ol li dl dt dd figure figcaption details summary ' +
  'table caption colgroup col thead tbody tfoot tr th td ' +
  'a span b strong i em u s del ins sub sup small mark code font bdi img video audio source'

/**
 * The allowed attributes. `id`, `name` and `class` are left out because they would reach the app's own styles and
 * scripts, `width` and `height` because they may be meant for a wider screen.
 */
const ATTRIBUTES = 'href src controls alt title style align color start colspan rowspan open'

/** The CSS properties that texts of the staff may set: the look of text, but never its position. */
const STYLES =
  /^(color|background-color|font-(size|weight|style)|text-(align|indent|decoration-line)|line-height|letter-spacing|vertical-align|list-style-type|border-collapse|border(-[a-z]+)*-(width|style|color|radius)|padding-\w+)$/
/** The CSS properties that texts of users may set. No sizes: they could stretch the text over a thousand pages. */
const STYLES_OF_USERS = /^(color|background-color|font-(weight|style)|text-(align|decoration-line))$/

/** The limit of `colspan` and `rowspan`. A table of 480 cells that each span thousands crashes the app. */
const MAX_SPAN = 50

function purifierFor(isOfficial: boolean) {
  const styles = isOfficial ? STYLES : STYLES_OF_USERS
  const purifier = DOMPurify(window)
  const config = {
    ALLOWED_TAGS: TAGS.split(' '),
    ALLOWED_ATTR: ATTRIBUTES.split(' '),
    ALLOW_ARIA_ATTR: false,
    ALLOW_DATA_ATTR: false,
    RETURN_DOM_FRAGMENT: true,
  } as const

  purifier.addHook('afterSanitizeAttributes', (element) => {
    if (element instanceof HTMLElement) {
      for (const property of Array.from(element.style)) {
        if (!styles.test(property)) element.style.removeProperty(property)
      }
      // With a fixed line height, larger letters would overlap.
      if (element.style.lineHeight.endsWith('px')) element.style.lineHeight = ''
    }
    for (const name of ['colspan', 'rowspan']) {
      const span = Number(element.getAttribute(name) ?? 1)
      if (!(span >= 1 && span <= MAX_SPAN)) element.removeAttribute(name)
    }
    if (element instanceof HTMLAnchorElement) {
      // Links to anchors within the text wouldn't work, because the anchors have lost their ids.
      if (/^(#|$)/.test(element.getAttribute('href') ?? '')) element.removeAttribute('href')
      element.target = '_blank'
      element.rel = 'noopener noreferrer'
    }
    const isPicture = element instanceof HTMLImageElement
    const source = element.getAttribute('src')?.replace(/^\/\//, 'https://')
    if (isPicture) {
      for (const name of element.getAttributeNames()) if (name !== 'alt') element.removeAttribute(name)
      element.loading = 'lazy'
      element.alt = element.alt.slice(0, DEFAULT_MAX_LETTERS)
    }
    if (!source) return
    if (!isOfficial && !isPlatformMedia(source)) element.removeAttribute('src')
    else element.setAttribute('src', isPicture ? oss(source, 500, 0) : oss(source, 0, 0, 0, 'video'))
  })
  return (html: string | Node) => purifier.sanitize(html, config)!
}

const [cleanUserHtml, cleanStaffHtml] = [purifierFor(false), purifierFor(true)]

/** Returns HTML of the server or of users without anything that runs scripts, asks for input or covers the page. */
export const cleanHtml = (html: string, isOfficial = false) =>
  isOfficial ? cleanStaffHtml(html) : cleanUserHtml(parseHtml(html))
