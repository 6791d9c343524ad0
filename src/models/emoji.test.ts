/*
 * Guards the emoji table against miscounted or duplicate entries, and checks which bracketed texts
 * are replaced.
 */
import { expect, test } from 'vitest'
import { emojiGroups, emojiText } from './emoji'

test('every emoji has a unique name and icon', () => {
  expect(emojiGroups.map(({ emoji }) => emoji.length)).toEqual([84, 66, 21, 10, 3])
  const all = emojiGroups.flatMap(({ emoji }) => emoji)
  expect(new Set(all.map(({ code }) => code)).size).toBe(all.length)
  expect(new Set(all.map(({ icon }) => icon)).size).toBe(all.length)
})

// Only the innermost brackets count as a code, so the outer pair around [OK] and [爱心] survives.
test.each([
  ['豆豆今天很乖[微笑][狗头]', '豆豆今天很乖🙂🐶'],
  ['第[3]天 [不认识] []', '第[3]天 [不认识] []'],
  ['[[OK]\n[爱心]]', '[👌\n❤️]'],
])('shows %j as %j', (text, shown) => expect(emojiText(text)).toBe(shown))
