// @vitest-environment node
import { expect, it } from 'vitest'
import { here } from '../test-world'
import { nicknameFault } from './account-names'

/**
 * Written as an escape because it can't be seen in a string. A name of nothing else counts as
 * empty, and inside a word it must not hide that word.
 */
const ZERO_WIDTH = '\u200b'

// The rows without a fault are near misses of the patterns: 上官方舟 has 官方 right after an initial 上,
// 水平台球 has 平台 after 水, and in "unofficial" a Latin letter precedes the title. 32 cats pass
// although they take 64 UTF-16 units, so the limit can't be checked with the string's length.
it.each([
  ['请输入昵称', ['', ' ', ZERO_WIDTH, '\u3164\u115f', '\u2800\ufe0f']],
  ['昵称不能包含官方用语', ['在线客服', '小璞', `客${ZERO_WIDTH}服`, '官 方', '客·服', '客1服', '官⽅旗舰', '管理員']],
  ['昵称不能包含官方用语', ['官丶方客丶服', '客灬服', '官々方', '客一服', '客户服务', '客\u20dd服\u20dd']],
  ['昵称不能包含官方用语', ['Tovimo', 'Ｔｏｖｉｍｏ', 'T.o.v.i.m.o', 'Тоvіmо', 'TOV1M0', 'Tovímo', 'ᴛovimo', 'ᴛᴏᴠɪᴍᴏ']],
  [
    '昵称不能包含官方用语',
    ['ŧøvɨmø', 'τονιμο', 'ꓔꓳꓦꓲꓟꓳ', 'T○vim○', 'tov|mo', 'Tovirno', '🅣🅞🅥🅘🅜🅞', '🇹🇴🇻🇮🇲🇴', 'T\u0665vim\u0665'],
  ],
  [
    '昵称不能包含官方用语',
    [
      '订单助手',
      '系统消息🐱',
      '互动消息',
      '退款专员',
      '安·全·中·心',
      '平台通知',
      '宠物平台',
      '工作人员',
      '售後',
      '宠物售后',
    ],
  ],
  [
    '昵称不能包含官方用语',
    ['admin123', '猫Admin', 'a d m i n', 'Аdmіn', 'ᴀᴅᴍɪɴ', '0fficial', 'Pet Official', 'Support Team'],
  ],
  ['该昵称已被使用', ['苏晴', '安途宠运', '已注销用户', '林小满', `林小满${ZERO_WIDTH}`, '林 小满']],
  ['昵称不能超过32个字符', ['🐱'.repeat(33)]],
  [
    undefined,
    [
      '满满',
      '🐱'.repeat(32),
      '👨‍👩‍👧',
      'Tom和猫',
      '小服',
      '方糖',
      '~',
      '丶小满丶',
      '为官一方',
      '上官方舟',
      '客人服了',
      '🇨🇳阿猫',
    ],
  ],
  [
    undefined,
    ['铲屎官·方糖', 'Zoé', 'Tomo', 'Olivia', 'Тимофей', 'ソラの母', '여름이', 'ᴍᴏᴍᴏ', 'Vito Mi', 'Toby & Momo'],
  ],
  [
    undefined,
    [
      '撸猫专员',
      '铲屎助手',
      '躺平台柱子',
      '水平台球',
      '跳水平台',
      '平台上的猫',
      '出售后悔药',
      '零售后院',
      '安全感满满',
      '工作犬大黄',
    ],
  ],
  [
    undefined,
    ['badminton爱好者', 'Dad Mini', 'Nomad Mint', 'Arsenal supporter', 'unofficial', 'Officer Judy', '系统崩溃中'],
  ],
])('returns “%s” for %j', (fault, nicknames) => {
  // The nickname is compared along with the fault, so that a failure shows which one of the row it
  // was. No user is passed, so no account is exempt from the check for taken names.
  for (const nickname of nicknames) expect([nickname, here(() => nicknameFault(nickname))]).toEqual([nickname, fault])
})
