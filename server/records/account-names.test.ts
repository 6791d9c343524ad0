// @vitest-environment node
import { expect, it } from 'vitest'
import { here } from '../test-world'
import { nicknameFault } from './account-names'

const ZERO_WIDTH = '\u200b'

it.each([
  ['请输入昵称', ['', ' ', ZERO_WIDTH, '\u3164\u115f', '\u2800\ufe0f']],
  ['昵称不能包含官方用语', ['在线客服', '小璞', `客${ZERO_WIDTH}服`, '官 方', '客·服', '客1服', '官⽅旗舰', '管理員']],
  ['昵称不能包含官方用语', ['Tovimo', 'Ｔｏｖｉｍｏ', 'T.o.v.i.m.o', 'Тоvіmо', 'TOV1M0']],
  ['该昵称已被使用', ['林小满', `林小满${ZERO_WIDTH}`, '林 小满']],
  [undefined, ['满满', '👨‍👩‍👧', 'Tom和猫', '小服', '方圆', '~']],
])('answers “%s” to %j', (fault, nicknames) => {
  for (const nickname of nicknames) expect([nickname, here(() => nicknameFault(nickname))]).toEqual([nickname, fault])
})
