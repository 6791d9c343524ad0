/*
 * Checks the badge, name, place and role helpers for a person's home page against fixed values.
 */
import { expect, it } from 'vitest'
import { creditLevel, placeOf, rolesOf, shownName } from './homepage'

// Both sides of each threshold: 90 and 70 still earn the better badge.
it.each([
  [90, '信用极好'],
  [89, '信用良好'],
  [70, '信用良好'],
  [69, '信用一般'],
])('returns the badge for %s points: %s', (points, text) => expect(creditLevel(points).text).toBe(text))

it('returns the viewer’s own name for a person, or the nickname', () => {
  expect(shownName({ nickname: '苏晴', remark: { name: '小苏' } })).toBe('小苏')
  // An empty name counts as none, so the nickname is returned.
  expect(shownName({ nickname: '苏晴', remark: { name: '' } })).toBe('苏晴')
  expect(shownName({ nickname: '苏晴' })).toBe('苏晴')
})

it.each([
  [{ city: '上海市', district: '徐汇区' }, '上海市 徐汇区'],
  [undefined, ''],
])('returns the place of %j: "%s"', (address, place) => expect(placeOf({ address })).toBe(place))

it('returns both roles of a sitter with a business', () => expect(rolesOf(3)).toEqual(['伴宠师', '商家']))
