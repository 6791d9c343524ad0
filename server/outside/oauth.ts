import { Input, refuse } from '../base/call'
import { proofs } from '../base/proofs'

/** WeChat, QQ and the others that say who somebody is. */
export interface ProviderUser {
  /** The same for the same person, at this provider. */
  id: string
  nickname: string
  avatar: string
}

const logins = proofs<{ platform: string; user: ProviderUser }>()

/** Who is behind the login result that the app brings. It is good for one login. */
export function providerUser(platform: string, loginData = new Input({})): ProviderUser | undefined {
  const key = loginData.text('code') || loginData.text('access_token')
  return logins.take(key, (login) => login.platform === platform)?.user
}

export const providerFunctions = {
  /** The provider's own call, after the user has agreed in its app. */
  providerAuthorize(input: Input) {
    const platform = input.text('platform')
    const nickname = input.text('nickname')
    if (!platform || !nickname) refuse('授权失败')
    const id = `${platform}-${Buffer.from(nickname).toString('hex')}`
    const key = logins.keep({ platform, user: { id, nickname, avatar: '' } })
    return input.text('onlyAuthorize') === 'true' ? { code: key } : { access_token: key, openid: id }
  },
}
