import { refuse, type Input } from '../base/call'
import { cardOf } from '../outside/citizens'
import { accountOf } from './login'

/** What users do in the sitters' app, which works with the same accounts. */
export const sitterAppFunctions = {
  /** The user has shown identity card and face. */
  checkRealName(input: Input) {
    const user = accountOf(input.text('token')) ?? refuse('请登录后操作')
    if (user.kejcrmuser.realnameauthentication) return
    const { name, idNumber } = cardOf(user.nickname, user.id)
    user.idcard = idNumber
    Object.assign(user.kejcrmuser, { realname: name, realnameauthentication: 1 })
  },
}
