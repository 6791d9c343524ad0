import { refuse, type Input } from '../base/call'
import { cardOf } from '../outside/citizens'
import { accountOf } from './login'

/** Functions of the sitters' app, which uses the same accounts. */
export const sitterAppFunctions = {
  /** Verifies the user's real name, after identity card and face were checked. */
  checkRealName(input: Input) {
    const user = accountOf(input.text('token')) ?? refuse('请登录后操作')
    if (user.kejcrmuser.realnameauthentication) return
    const { name, idNumber } = cardOf(user.nickname, user.id)
    user.idcard = idNumber
    Object.assign(user.kejcrmuser, { realname: name, realnameauthentication: 1 })
  },
}
