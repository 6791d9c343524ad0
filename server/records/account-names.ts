import { lettersLeft } from '../../src/common/letters'
import { mostLetters } from '../../src/common/limits'
import { noticeSenders } from '../../src/models/notice'
import { accounts, type Account } from './account'
import { knownNames } from './people'

/** Checks the names that users choose and others see. */

/** Invisible characters, and marks on letters. */
const INVISIBLE = /[\p{Cc}\p{Cf}\p{Co}\p{DI}\p{M}\u2800]/gu

/** Returns the visible characters of a text, with full-width letters replaced by plain ones. */
export const visibleText = (text: string) => text.normalize('NFKC').replaceAll(INVISIBLE, '').replaceAll(/\p{Z}/gu, '')

/** Everything except Chinese characters, and those Chinese characters that are only strokes used as ornaments. */
const ORNAMENTS = /[丶丨丿乀乁亅乚乛乄丷丬冫氵灬彡巛\u534d\u5350]|\P{Unified_Ideograph}/gu

/**
 * Words reserved for the platform, except where they arise from two other words: 官方 in 铲屎官方方 or 上官方方, 平台 in 水平台球, 售后 in
 * 出售后悔药.
 */
const RESERVED_WORDS = new RegExp(
  [
    ...Object.values(noticeSenders),
    '(?<!屎|^上)官方|客[一户戶]?服|小一?璞|管一?理一?[员員]|工作人[员員]',
    '(?<![水太和躺公])平[台臺](?![上下里裡])|(?<![出贩販零])售[后後](?!悔)',
    '(安全|系统|系統|订单|訂單|退款|账号|账户)小?(中心|助手|助理|专员|專員|消息|通知|提醒)',
  ].join('|'),
)

/**
 * Characters that look like the letters of reserved names: from other scripts, small capitals, with a stroke or a
 * frame.
 */
const lookalikes: Record<string, string> = {
  t: '[tτтᴛŧƭʈⱦⲧꭲꓔ丅ㄒ🅣🆃🇹]',
  o: '[o0οσоөѳօøɵᴏᴑꬽⲟꓳⵔჿθ०০੦૦୦௦౦೦൦๐໐၀ഠဝዐଠ〇口ロᄋ○◯●⭕🅞🅾🇴\u05e1\u0647\u0665\u06f5\u07c0]',
  v: '[vνυѵᴠʋⱱⴸꮩꓦꛟᐯ√∨🅥🆅🇻\u05d8\u0667\u06f7]',
  i: '[il1|!ıɪɩιіӏꙇꭵɨłƚǀⲓꓲⵏᛁ丨ᅵ🅘🅸🇮\u05d5\u05df\u0627\u0661\u06f1\u07ca]',
  m: '([mμмᴍϻɱⲙꮇꓟᗰᛖ🅜🅼🇲]|rn)',
  a: '[aαаᴀ🅐🅰🇦]',
  c: '[cсᴄ🅒🅲🇨]',
  d: '[dԁᴅ🅓🅳🇩]',
  f: '[fꜰ🅕🅵🇫]',
  l: '[il1|!ʟ🅛🅻🇱]',
  n: '[nɴп🅝🅽🇳]',
  p: '[pρрᴘ🅟🅿🇵]',
  r: '[rʀг🅡🆁🇷]',
  s: '[s5ѕꜱ🅢🆂🇸]',
  u: '[uυᴜ🅤🆄🇺]',
}
const spellingsOf = (letters: string) => Array.from(letters, (letter) => lookalikes[letter]).join('[^\\p{L}\\p{N}]*')

/** The platform's name anywhere in a text, and English titles of its staff as separate words. */
const RESERVED_NAMES = new RegExp(
  `${spellingsOf('tovimo')}|(?<!\\p{sc=Latin})(${spellingsOf('admin')}|(${spellingsOf('official')}|${spellingsOf('support')})(?!\\p{sc=Latin}))`,
  'iu',
)

/**
 * Returns whether a name could pass for the platform's own, also with separators or lookalikes instead of its letters.
 */
export const isReserved = (text: string) =>
  RESERVED_WORDS.test(visibleText(text).replaceAll(ORNAMENTS, '')) ||
  RESERVED_NAMES.test(text.normalize('NFKD').replaceAll(INVISIBLE, ''))

/** Returns why a nickname is refused, or undefined for a valid one. */
export function nicknameFault(nickname: string, user?: Account): string | undefined {
  if (lettersLeft(mostLetters.nickname, nickname) < 0) return `昵称不能超过${mostLetters.nickname}个字符`
  if (!visibleText(nickname)) return '请输入昵称'
  if (isReserved(nickname)) return '昵称不能包含官方用语'
  const visibleName = visibleText(nickname)
  const isTaken =
    knownNames.some((name) => visibleText(name) === visibleName) ||
    accounts().some((other) => other !== user && visibleText(other.nickname) === visibleName)
  return isTaken ? '该昵称已被使用' : undefined
}
