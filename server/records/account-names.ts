import { mostLetters } from '../../src/common/limits'
import { accounts, type Account } from './account'

/** Names that users give themselves, and others read. */

/** What can be seen of a text, where letters of full width are plain ones. */
export const visible = (text: string) =>
  text.normalize('NFKC').replaceAll(/[\p{Cc}\p{Cf}\p{Co}\p{DI}\p{M}\p{Z}\u2800]/gu, '')

/** The platform's own words, whatever stands between their letters, and in letters of other scripts that look the same. */
export const isReserved = (text: string) =>
  /官方|客服|小璞|管理[员員]/.test(visible(text).replaceAll(/\P{Script=Han}/gu, '')) ||
  /[tтτ][oоο0][vνѵ][iіιl1][mмμ][oоο0]/iu.test(visible(text).replaceAll(/[^\p{L}\p{N}]/gu, ''))

/** Why the user can't be called that; nothing for a good nickname. */
export function nicknameFault(nickname: string, user?: Account): string | undefined {
  if (nickname.length > mostLetters.nickname) return `昵称不能超过${mostLetters.nickname}个字符`
  if (!visible(nickname)) return '请输入昵称'
  if (isReserved(nickname)) return '昵称不能包含官方用语'
  const isTaken = accounts().some((other) => other !== user && visible(other.nickname) === visible(nickname))
  return isTaken ? '该昵称已被使用' : undefined
}
