/*
 * Tells whether a request carries a login, returns the account's profile, and logs users in and
 * out. Login finds the account and passes it to openSession; logout only blanks the token on the
 * device's record, which stays in the list.
 */
import type { Routes } from '../call'
import { refuse, Said } from '../call'
import { accounts, devices, isPassword, loginResult, openSession, type Account } from '../session'

const profile = ({ user, token }: { user: Account; token: string }) => loginResult(user, token)

export const routes: Routes = {
  'GET /v1/token/check': ({ visitor }) => new Said(visitor ? 'ok' : '请重新登录'),
  'GET /v1/rededa/kejcrmuser/getUserInfo': profile,
  'POST /v1/rededa/kejcrmuser/getUserInfo': profile,
  'GET /v1/rededa/kejcrmuser/getwechath5': ({ visitor }) => (visitor?.officialAccount ? 1 : 0),

  'POST /v1/rededa/login/login': ({ input }) => {
    const name = input.text('account')
    // Without the check of name, an empty input would match an account whose mobile is empty.
    const account = accounts().find(({ mobile, username }) => name && (mobile === name || username === name))
    if (!account || !isPassword(account, input.text('password'))) refuse('账号或密码不正确')
    return openSession(account, input)
  },
  'POST /v1/rededa/login/logout': ({ token }) => {
    const device = devices().find((known) => known.token === token)
    if (device) device.token = ''
  },
}
