import DOMPurify from 'dompurify'
import { parseHtml } from '@/common/html'
import { isPlatformMedia, oss } from '@/common/images'
import { MOST_LETTERS } from '@/common/limits'

/** What an article is made of. Of any other tag only the text stays. */
const TAGS =
  'h1 h2 h3 h4 h5 h6 p div section article main aside nav header footer address center blockquote pre hr br ' +
  'ul ol li dl dt dd figure figcaption details summary ' +
  'table caption colgroup col thead tbody tfoot tr th td ' +
  'a span b strong i em u s del ins sub sup small mark code font bdi img video audio source'

/** Neither names nor classes, which would reach the app's own styles and scripts, nor sizes of a wider screen. */
const ATTRIBUTES = 'href src controls alt title style align color start colspan rowspan open'

/** What an article may say with its own styles: how text looks, never where it lies. */
const STYLES =
  /^(color|background-color|font-(size|weight|style)|text-(align|indent|decoration-line)|line-height|letter-spacing|vertical-align|list-style-type|border-collapse|border(-[a-z]+)*-(width|style|color|radius)|padding-\w+)$/
/** Users' styles set no sizes, which could be those of a thousand pages. */
const STYLES_OF_USERS = /^(color|background-color|font-(weight|style)|text-(align|decoration-line))$/

/** Columns and rows that a cell of the staff's tables may take; 480 cells that take thousands end the app. */
const MOST_SPAN = 50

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
      // Larger letters would run into each other.
      if (element.style.lineHeight.endsWith('px')) element.style.lineHeight = ''
    }
    for (const name of ['colspan', 'rowspan']) {
      const span = Number(element.getAttribute(name) ?? 1)
      if (!(span >= 1 && span <= MOST_SPAN)) element.removeAttribute(name)
    }
    if (element instanceof HTMLAnchorElement) {
      // Links to places within the text would lead nowhere, since the places have lost their names.
      if (/^(#|$)/.test(element.getAttribute('href') ?? '')) element.removeAttribute('href')
      element.target = '_blank'
      element.rel = 'noopener noreferrer'
    }
    const isPicture = element instanceof HTMLImageElement
    const source = element.getAttribute('src')?.replace(/^\/\//, 'https://')
    if (isPicture) {
      for (const name of element.getAttributeNames()) if (name !== 'alt') element.removeAttribute(name)
      element.loading = 'lazy'
      element.alt = element.alt.slice(0, MOST_LETTERS)
    }
    if (!source) return
    if (!isOfficial && !isPlatformMedia(source)) element.removeAttribute('src')
    else element.setAttribute('src', isPicture ? oss(source, 500, 0) : oss(source, 0, 0, 0, 'video'))
  })
  return (html: string | Node) => purifier.sanitize(html, config)!
}

const [cleanOfUsers, cleanOfStaff] = [purifierFor(false), purifierFor(true)]

/** HTML of the server or of users, without anything that runs, asks for input or covers the page. */
export const cleanHtml = (html: string, isOfficial = false) =>
  isOfficial ? cleanOfStaff(html) : cleanOfUsers(parseHtml(html))
