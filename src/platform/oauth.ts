import { callFunction } from './cloud'
import { PhoneFailure } from './phone-failure'
import { simulateService } from './phone/simulate'

export type OauthProvider = 'univerify' | 'weixin' | 'qq' | 'sinaweibo' | 'xiaomi' | 'apple'

/** The result of a login with a provider: an authorisation code, or an access token. */
type OauthResult = { code: string } | { access_token: string; openid: string }

interface Provider {
  service: string
  /** The provider's name on the platform's server. */
  platform: string
  people: string[]
}

const providers: Record<Exclude<OauthProvider, 'univerify'>, Provider> = {
  weixin: { service: '微信', platform: 'app_weixin', people: ['小满', '阿宽'] },
  qq: { service: 'QQ', platform: 'app_qq', people: ['小满'] },
  sinaweibo: { service: '新浪微博', platform: 'app_weibo', people: ['小满'] },
  xiaomi: { service: '小米账号', platform: 'app_xiaomi', people: ['小满'] },
  apple: { service: 'Apple ID', platform: 'apple', people: ['小满'] },
}

/** Returns the login providers of this phone. "univerify" is the operator's one-click login. */
export const oauthProviders = async () => ['univerify', ...Object.keys(providers)] as OauthProvider[]

/** Logs in with a provider. With `onlyAuthorize`, the result is an authorisation code. */
export async function oauthLogin(provider: OauthProvider, { onlyAuthorize = false } = {}): Promise<OauthResult> {
  if (provider === 'univerify') throw new PhoneFailure('请使用本机号码一键登录')
  const { service, platform, people } = providers[provider]
  const nickname = await simulateService<string | undefined>({
    service,
    lines: ['Tovimo 申请使用你的账号登录', '获取你的昵称、头像'],
    outcomes: {
      ...Object.fromEntries(people.map((name) => [`以「${name}」登录`, name])),
      取消登录: undefined,
    },
  })
  if (!nickname) throw new PhoneFailure('用户取消登录')
  return callFunction<OauthResult>('providerAuthorize', { platform, nickname, onlyAuthorize: String(onlyAuthorize) })
}
