import { parseHtml } from '@/common/html'
import type { FindPost } from '@/types/post'

const FEW_LINES = 1000

/** As much of a text with its form as a few lines take, up to a place where it can be cut. */
export const fewLines = (content: string) =>
  content.length > FEW_LINES ? content.slice(0, FEW_LINES).replace(/(<[^<>]*|&[#\w]*|[\ud800-\udbff])$/, '') : content

/** What a post says, without its form: lists have little room. */
export function postText({ content }: Pick<FindPost, 'content'>) {
  const shown = fewLines(content)
  return parseHtml(shown).textContent.replaceAll(/[ \u00a0]/g, '') + (shown === content ? '' : '…')
}
