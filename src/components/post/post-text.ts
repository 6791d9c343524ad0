import { parseHtml } from '@/common/html'
import type { FindPost } from '@/types/post'

/** What a post says, without its form: lists have little room. */
export const postText = ({ content }: Pick<FindPost, 'content'>) =>
  parseHtml(content).textContent.replaceAll(/[ \u00a0]/g, '')
