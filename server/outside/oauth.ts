import { randomUUID } from 'node:crypto'
import { refuse, type Input } from '../call'
import { state } from '../world'

/** WeChat, QQ and the others that say who somebody is. */
export interface ProviderUser {
  /** The same for the same person, at this provider. */
  id: string
  nickname: string
  avatar: string
}

const GOOD_FOR = 5 * 60_000

const logins = state(() => new Map<string, { platform: string; user: ProviderUser; until: number }>())

/** Who is behind the login result that the app brings. It is good for one login. */
export function providerUser(
  platform: string,
  loginData: { code?: string; access_token?: string } | undefined,
): ProviderUser | undefined {
  const key = loginData?.code ?? loginData?.access_token ?? ''
  const login = logins().get(key)
  if (!login || login.platform !== platform || login.until < Date.now()) return undefined
  logins().delete(key)
  return login.user
}

export const providerFunctions = {
  /** The provider's own call, after the user has agreed in its app. */
  providerAuthorize(input: Input) {
    const platform = input.text('platform')
    const nickname = input.text('nickname')
    if (!platform || !nickname) refuse('授权失败')
    const id = `${platform}-${Buffer.from(nickname).toString('hex')}`
    const key = randomUUID()
    logins().set(key, { platform, user: { id, nickname, avatar: '' }, until: Date.now() + GOOD_FOR })
    return input.text('onlyAuthorize') === 'true' ? { code: key } : { access_token: key, openid: id }
  },
}
