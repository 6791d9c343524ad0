import DOMPurify from 'dompurify'
import { oss } from '@/common/images'

/** What an article may say with its own styles: how text looks, never where it lies. */
const STYLES =
  /^(color|background-color|font-(size|weight|style)|text-(align|decoration|decoration-line|indent)|line-height|letter-spacing|vertical-align|white-space|list-style-type|border(-(top|right|bottom|left))?(-(width|style|color))?|border-(collapse|spacing|radius)|padding(-\w+)?)$/

const purifier = DOMPurify(window)

purifier.addHook('afterSanitizeAttributes', (element) => {
  if (element instanceof HTMLElement) {
    for (const property of Array.from(element.style)) {
      if (!STYLES.test(property)) element.style.removeProperty(property)
    }
  }
  if (element instanceof HTMLAnchorElement) {
    element.target = '_blank'
    element.rel = 'noopener noreferrer'
  }
  if (element instanceof HTMLImageElement) {
    const source = element.getAttribute('src')
    for (const name of element.getAttributeNames()) if (name !== 'alt') element.removeAttribute(name)
    element.loading = 'lazy'
    if (source) element.src = oss(source.replace(/^\/\//, 'https://'), 500, 0)
  }
})

/** HTML of the server or of users, without anything that runs, asks for input or covers the page. */
export const cleanHtml = (html: string): string =>
  purifier.sanitize(html, {
    USE_PROFILES: { html: true },
    FORBID_TAGS: ['style', 'form', 'input', 'textarea', 'select', 'button', 'dialog'],
    // Names and classes would reach the app's own styles.
    FORBID_ATTR: ['class', 'id', 'name', 'popover', 'autoplay', 'bgcolor', 'background'],
    ALLOW_DATA_ATTR: false,
  })
