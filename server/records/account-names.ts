import { lettersLeft } from '../../src/common/letters'
import { mostLetters } from '../../src/common/limits'
import { accounts, type Account } from './account'

/** Names that users give themselves, and others read. */

/** What can be seen of a text, where letters of full width are plain ones. */
export const visible = (text: string) =>
  text.normalize('NFKC').replaceAll(/[\p{Cc}\p{Cf}\p{Co}\p{DI}\p{M}\p{Z}\u2800]/gu, '')

/** All but Chinese letters, and those of them that stand between others as an ornament. */
const ORNAMENTS = /[丶丨丿乀乁亅乚乛乄丷丬冫氵灬彡巛\u534d\u5350]|\P{Unified_Ideograph}/gu

/** What looks like the letters of the platform's name: in other scripts, as small capitals, with a stroke, in a frame. */
const [t, o, v, i, m] = [
  '[tτтᴛŧƭʈⱦⲧꭲꓔ丅ㄒ🅣🆃🇹]',
  '[o0οσоөѳօøɵᴏᴑꬽⲟꓳⵔჿθ०০੦૦୦௦౦೦൦๐໐၀ഠဝዐଠ〇口ロᄋ○◯●⭕🅞🅾🇴\u05e1\u0647\u0665\u06f5\u07c0]',
  '[vνυѵᴠʋⱱⴸꮩꓦꛟᐯ√∨🅥🆅🇻\u05d8\u0667\u06f7]',
  '[il1|!ıɪɩιіӏꙇꭵɨłƚǀⲓꓲⵏᛁ丨ᅵ🅘🅸🇮\u05d5\u05df\u0627\u0661\u06f1\u07ca]',
  '([mμмᴍϻɱⲙꮇꓟᗰᛖ🅜🅼🇲]|rn)',
]
const NAME = new RegExp([t, o, v, i, m, o].join('[^\\p{L}\\p{N}]*'), 'iu')

/**
 * The platform's own words, whatever stands between their letters, and whatever the letters are written with. Owners of
 * cats and dogs call themselves 铲屎官, others are of the family 上官, and their names may go on with 方.
 */
export const isReserved = (text: string) =>
  /(?<!屎|^上)官方|客[一户戶]?服|小一?璞|管一?理一?[员員]/.test(visible(text).replaceAll(ORNAMENTS, '')) ||
  NAME.test(visible(text).normalize('NFKD').replaceAll(/\p{M}/gu, ''))

/** Why the user can't be called that; nothing for a good nickname. */
export function nicknameFault(nickname: string, user?: Account): string | undefined {
  if (lettersLeft(mostLetters.nickname, nickname) < 0) return `昵称不能超过${mostLetters.nickname}个字符`
  if (!visible(nickname)) return '请输入昵称'
  if (isReserved(nickname)) return '昵称不能包含官方用语'
  const seen = visible(nickname)
  const isTaken = accounts().some((other) => other !== user && visible(other.nickname) === seen)
  return isTaken ? '该昵称已被使用' : undefined
}
