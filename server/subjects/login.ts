import type { SmsCodeEvent } from '../../src/types/account'
import { refuse } from '../base/call'
import { sendCode, spendCode } from '../base/codes'
import { limit } from '../base/limit'
import { providerUser } from '../outside/oauth'
import { isNumberConfirmed } from '../outside/operator'
import {
  accountById,
  accounts,
  accountByMobile,
  createAccount,
  isRightPassword,
  readMobile,
  hashPassword,
  type Account,
} from '../records/account'
import type { Call, Routes } from '../records/call'
import { giveWelcomeCoupons } from '../records/coupon-welcome'
import { devices, endSessions, openSession, knownPhoneId } from '../records/login'
import { nicknameFault } from '../records/account-names'
import { signHelp } from '../records/promote'

/** The ways to log in and to register. */

const wrongPasswords = limit(5, 10)

/**
 * Registrations per hour from one network address: more than all users of a proxy need. Without a limit, a single
 * client could fill the server's memory.
 */
const registrationLimit = limit(10_000, 60)

/** Checks whether a phone number can get a code for each purpose. They return the reason for a refusal, or false. */
const codeEvents: Record<SmsCodeEvent, (mobile: string, call: Call) => string | false> = {
  mobilelogin: (mobile) => !accountByMobile(mobile) && '该手机号还没有注册',
  register: (mobile) => Boolean(accountByMobile(mobile)) && '该手机号已注册，请直接登录',
  resetpwd: (mobile) => !accountByMobile(mobile) && '该手机号还没有注册',
  bind: (mobile, { user }) => user.mobile === mobile && '与当前手机号一致，无需绑定',
  removedevice: (mobile, { user }) => user.mobile !== mobile && '请使用当前账号绑定的手机号',
}

/**
 * Creates an account. For a new user it stores the inviter, and a signature for helping if the invitation came from an
 * activity.
 */
function register(record: Partial<Account>, { input, address }: Call): Account {
  if (address && registrationLimit.isReached(address)) refuse('当前网络注册的账号过多，请一小时后再试')
  if (address) registrationLimit.count(address)
  const account = createAccount({ jointim: new Date().toLocaleDateString('sv'), ...record })
  if (account.isReturning) return account
  const inviter = accountById(input.number('invite'))
  account.inviter = inviter?.id
  account.couponsignature = signHelp(
    inviter?.id,
    input.number('couponid'),
    input.number('module', input.number('newmodule')),
  )
  giveWelcomeCoupons(account)
  return account
}

function checkPassword(call: Call): Account {
  const name = call.input.text('account')
  const account = accounts().find(({ mobile, username }) => name && (mobile === name || username === name))
  // The password is part of the key, so that a new one starts with all its attempts.
  const tries = [account?.id ?? name, account?.password, knownPhoneId(account, call)].join()
  if (wrongPasswords.isReached(tries)) refuse('密码错误次数过多，请10分钟后再试，或使用验证码登录')

  if (isRightPassword(account, call.input.text('password'))) {
    wrongPasswords.forget(tries)
    return account
  }
  wrongPasswords.count(tries)
  return refuse('账号或密码不正确')
}

export const routes: Routes = {
  'GET /v1/vururada/validate/check_mobile_exist': ({ input }) => {
    if (!accountByMobile(readMobile(input))) refuse('账号不存在')
  },

  'GET /v1/vururada/sms/send': (call) => {
    const event = call.input.text('event')
    const mobile = readMobile(call.input)
    if (!Object.hasOwn(codeEvents, event)) refuse('验证码类型不正确')
    const refusal = codeEvents[event as SmsCodeEvent](mobile, call)
    if (refusal) refuse(refusal)
    sendCode(event, mobile, (code) => call.notify(`【Tovimo】验证码 ${code}，5分钟内有效。请勿告诉他人。`))
  },

  'POST /v1/rededa/login/mobileQuickLogin': (call) => {
    const { input } = call
    const mobile = readMobile(input)
    // Only the operator can confirm that the number belongs to this phone.
    if (!isNumberConfirmed(mobile)) refuse('本机号码校验失败，请使用其他方式登录')
    return openSession(accountByMobile(mobile) ?? register({ mobile }, call), input)
  },

  'POST /v1/rededa/login/mobilelogin': (call) => {
    const { input } = call
    const mobile = readMobile(input)
    const account = accountByMobile(mobile) ?? refuse('该手机号还没有注册')
    spendCode('mobilelogin', mobile, input.text('captcha'), knownPhoneId(account, call))
    return openSession(account, input)
  },

  'POST /v1/rededa/login/register': (call) => {
    const { input } = call
    const mobile = readMobile(input)
    if (accountByMobile(mobile)) refuse('该手机号已注册，请直接登录')
    spendCode('register', mobile, input.text('captcha'))
    return openSession(register({ mobile }, call), input)
  },

  'POST /v1/rededa/login/login': (call) => openSession(checkPassword(call), call.input),

  'POST /v1/rededa/userinfo/resetpwd': (call) => {
    const { input, token } = call
    const mobile = readMobile(input)
    const account = accountByMobile(mobile) ?? refuse('该手机号还没有注册')
    const password = input.text('newpassword')
    const letters = [...password].length
    if (letters < 6 || letters > 12) refuse('密码应为6-12个字符')
    spendCode('resetpwd', mobile, input.text('captcha'), knownPhoneId(account, call))
    account.password = hashPassword(password)
    // Logs out all other devices, since they may have used the old password.
    const otherDevices = devices().filter((device) => device.user_id === account.id && device.token !== token)
    endSessions(otherDevices, token)
  },

  'POST /v1/rededa/login/third': (call) => {
    const { input } = call
    const platform = input.text('platform')
    const person = providerUser(platform, input.record('loginData'))
    if (!person) refuse('授权已失效，请重新登录')
    const knownAccount = accounts().find(({ providers }) => providers[platform] === person.id)
    if (knownAccount) return openSession(knownAccount, input)
    const { id, nickname, avatar } = person
    const record = { avatar, providers: { [platform]: id } }
    // Leaves out the provider's nickname if it isn't allowed here.
    return openSession(register(nicknameFault(nickname) ? record : { ...record, nickname }, call), input)
  },
}
