/*
 * Checks that `codeIn` finds exactly six digits and ignores longer numbers, such as those of
 * orders and phones.
 */
import { expect, it } from 'vitest'
import { codeIn } from './inbox'

it.each([
  ['【Tovimo】您的验证码是482913，5分钟内有效', '482913'],
  ['482913', '482913'],
  ['订单 20261212000123 已发货', undefined],
  ['伴宠师电话 13800138000，验证码 000172', '000172'],
  ['您的订单已完成', undefined],
])('finds the code in "%s"', (text, code) => expect(codeIn(text)).toBe(code))
