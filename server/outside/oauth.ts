import { mostLetters } from '../../src/common/limits'
import { Input, refuse } from '../base/call'
import { signedProofs } from '../base/signed-proofs'

/** WeChat, QQ and the others that say who somebody is. */

export interface ProviderUser {
  /** Each provider always gives a person the same id. */
  id: string
  nickname: string
  avatar: string
}

const logins = signedProofs<{ platform: string; nickname: string }>()

const idOf = (platform: string, nickname: string) => `${platform}-${Buffer.from(nickname).toString('hex')}`

/** Who is behind the login result that the app brings. It is good for one login. */
export function providerUser(platform: string, loginData = new Input({})): ProviderUser | undefined {
  const key = loginData.text('code') || loginData.text('access_token')
  const login = logins.take(key, (login) => login.platform === platform)
  return login && { id: idOf(platform, login.nickname), nickname: login.nickname, avatar: '' }
}

export const providerFunctions = {
  /** The provider's own call, after the user has agreed in its app. */
  providerAuthorize(input: Input) {
    const platform = input.text('platform')
    const nickname = input.text('nickname', mostLetters.nickname, '昵称')
    if (!platform || !nickname) refuse('授权失败')
    const key = logins.issue({ platform, nickname })
    return input.text('onlyAuthorize') === 'true'
      ? { code: key }
      : { access_token: key, openid: idOf(platform, nickname) }
  },
}
