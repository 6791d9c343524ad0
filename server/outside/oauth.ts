import { mostLetters } from '../../src/common/limits'
import { Input, refuse } from '../base/call'
import { signedProofs } from '../base/signed-proofs'

/** The login providers, such as WeChat and QQ. */

export interface ProviderUser {
  /** Always the same for the same person at the same provider. */
  id: string
  nickname: string
  avatar: string
}

const logins = signedProofs<{ platform: string; nickname: string }>()

const idOf = (platform: string, nickname: string) => `${platform}-${Buffer.from(nickname).toString('hex')}`

/** Returns the person for a login result that the app sends. Each result is valid for one login. */
export function providerUser(platform: string, loginData = new Input({})): ProviderUser | undefined {
  const key = loginData.text('code') || loginData.text('access_token')
  const login = logins.take(key, (login) => login.platform === platform)
  return login && { id: idOf(platform, login.nickname), nickname: login.nickname, avatar: '' }
}

export const providerFunctions = {
  /** Called by the provider's app after the user has agreed. */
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
