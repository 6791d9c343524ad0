import { parseHtml } from '@/common/html'
import type { FindPost } from '@/types/post'

/** Up to 1000 tags, HTML entities or characters. A tag counts as one, however long an address in it is. */
const FEW_LINES = /^(?:<[^<>]*>|&#?\w+;|[^]){0,1000}/u

/** Returns the beginning of an HTML text, which fills more than a few lines. */
export const fewLines = (content: string) => FEW_LINES.exec(content)![0]

/** Returns the text of a post without its HTML, shortened for lists. */
export function postText({ content }: Pick<FindPost, 'content'>) {
  const shown = fewLines(content)
  return parseHtml(shown).textContent.replaceAll(/[ \u00a0]/g, '') + (shown === content ? '' : '…')
}
