import type { FindPost } from '@/types/post'

/** What a post says, without its form: lists have little room. */
export const postText = ({ content }: Pick<FindPost, 'content'>) =>
  new DOMParser().parseFromString(content, 'text/html').body.textContent.replaceAll(/[ \u00a0]/g, '')
