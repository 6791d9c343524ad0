import { parseHtml } from '@/common/html'
import type { FindPost } from '@/types/post'

/** A tag, a sign with a name or a letter: as many as a few lines take, however long an address in a tag is. */
const FEW_LINES = /^(?:<[^<>]*>|&#?\w+;|[^]){0,1000}/u

/** The beginning of an HTML text, as much as a few lines take. */
export const fewLines = (content: string) => FEW_LINES.exec(content)![0]

/** The words of a post without its HTML, for lists, which have little room. */
export function postText({ content }: Pick<FindPost, 'content'>) {
  const shown = fewLines(content)
  return parseHtml(shown).textContent.replaceAll(/[ \u00a0]/g, '') + (shown === content ? '' : '…')
}
