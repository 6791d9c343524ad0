/*
 * Checks that postText counts a whole tag or entity as one unit of its limit, so long markup
 * doesn't crowd out the text.
 */
import { expect, it } from 'vitest'
import { postText } from './post-text'

it.each([
  ['pictures', `${'<img src="/uploads/post/2026/12/28/0123456789abcdef0123456789abcdef.jpg" alt="">'.repeat(15)}`],
  ['a long address', `<a href="https://example.com/?${'from=park&amp;'.repeat(200)}"></a>`],
])('returns the text after %s in a post', (_, start) =>
  expect(postText({ content: `<p>${start}毛球 &lt;3 公园</p>` })).toBe('毛球<3公园'),
)

it('ends a long text with an ellipsis, without splitting an emoji or an HTML entity', () => {
  // The opening tag takes one of the 1000 units, which leaves 999 emojis.
  expect(postText({ content: `<p>${'🐱'.repeat(2000)}</p>` })).toBe(`${'🐱'.repeat(999)}…`)
  expect(postText({ content: '&lt;'.repeat(1001) })).toBe(`${'<'.repeat(1000)}…`)
})
