import { expect, it } from 'vitest'
import { creditLevel, placeOf, rolesOf, shownName } from './homepage'

it.each([
  [90, '信用极好'],
  [89, '信用良好'],
  [70, '信用良好'],
  [69, '信用一般'],
])('judges %s points as %s', (points, text) => expect(creditLevel(points).text).toBe(text))

it('names a person as the viewer does, and whoever has no such name by the nickname', () => {
  expect(shownName({ nickname: '苏晴', remark: { name: '小苏' } })).toBe('小苏')
  expect(shownName({ nickname: '苏晴', remark: { name: '' } })).toBe('苏晴')
  expect(shownName({ nickname: '苏晴' })).toBe('苏晴')
})

it.each([
  [{ city: '上海市', district: '徐汇区' }, '上海市 徐汇区'],
  [undefined, ''],
])('tells of the address %j the place "%s"', (address, place) => expect(placeOf({ address })).toBe(place))

it('shows both roles of a sitter with a business', () => expect(rolesOf(3)).toEqual(['伴宠师', '商家']))
