import { parseHtml } from '@/common/html'
import type { FindPost } from '@/types/post'

/** A tag, a sign with a name or a letter: as many as a few lines take, however long an address in a tag is. */
const FEW_LINES = /^(?:<[^<>]*>|&#?\w+;|[^]){0,1000}/u

/** As much of a text with its form as a few lines take. */
export const fewLines = (content: string) => FEW_LINES.exec(content)![0]

/** What a post says, without its form: lists have little room. */
export function postText({ content }: Pick<FindPost, 'content'>) {
  const shown = fewLines(content)
  return parseHtml(shown).textContent.replaceAll(/[ \u00a0]/g, '') + (shown === content ? '' : '…')
}
