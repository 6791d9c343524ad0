import { timeFormat } from '../../src/common/time'
import { isMailAddress } from '../../src/models/email'
import { maskedIdNumber } from '../../src/models/identity'
import type { AccountDetails } from '../../src/types/account'
import type { AccountCheck, DeviceSession, LoginHistoryEntry } from '../../src/types/security'
import { paged, refuse } from '../base/call'
import { sendCode, spendCode } from '../base/codes'
import { proofs } from '../base/proofs'
import { providerUser, type ProviderUser } from '../outside/oauth'
import { accounts, accountIdsOf, accountByMobile, readMobile, storeIdentity, type Account } from '../records/account'
import type { Call, Routes } from '../records/call'
import { lostWelcomeCoupons, giveWelcomeCoupons } from '../records/coupon-welcome'
import { devices, endSessions, loginHistory, knownPhoneId } from '../records/login'
import { remainingAccount, mergeAccounts } from '../records/account-merge'
import { duplicatePoints } from '../records/points-task'

/** The security of accounts: the phone number, e-mail address and WeChat account bound to them, and their devices. */

const MAIL_MINUTES = 2
const WECHAT = 'app_weixin'

/** WeChat accounts that users have proved to be theirs, and can bind next. */
const wechatProofs = proofs<{ userId: number; person: ProviderUser }>()

const timeText = (updatetime: number) => timeFormat(updatetime, 'yyyy-mm-dd hh:MM')

const accountByWechat = (id: string) => accounts().find(({ providers }) => providers[WECHAT] === id)

/** Returns whether the contact belongs to another account, and what happens to both accounts if the user binds it. */
function checkOtherAccount(user: Account, contact: string, otherAccount?: Account): AccountCheck {
  if (!otherAccount || otherAccount === user) return { isExist: 0, isReal: 0, msg: '' }
  const isKept = remainingAccount(user, otherAccount) === otherAccount
  const msg = isKept
    ? `该${contact}已绑定一个实名账号。继续绑定后，当前账号将注销，余额、积分和订单转入该账号，您需要重新登录。`
    : `该${contact}已绑定其他账号。继续绑定后，该账号将注销，余额、积分和订单转入当前账号。`
  const [keptAccount, closedAccount] = isKept ? [otherAccount, user] : [user, otherAccount]
  const coupons = lostWelcomeCoupons(keptAccount, closedAccount).length
    ? '新人优惠每人一份，多出的新人优惠券将失效。'
    : ''
  const points = duplicatePoints(keptAccount, closedAccount)
  const tasks = points ? `两个账号都完成过的任务只计一次，将扣除${points}积分。` : ''
  return { isExist: 1, isReal: isKept ? 1 : 0, msg: msg + coupons + tasks }
}

/**
 * Binds a contact to the user's account. If the contact has an account of its own, both are merged. `isLogin` is 1 if
 * the merge has closed the account that the user was logged in with.
 */
function bindContact({ user, token }: Call, other: Account | undefined, change: (account: Account) => void) {
  const keptAccount = other && other !== user ? mergeAccounts(user, other, token) : user
  change(keptAccount)
  storeIdentity(keptAccount)
  return { isLogin: keptAccount === user ? 0 : 1 }
}

/**
 * Sets the phone number of an account. For users who have registered with WeChat or the like, the first number shows
 * whether they have had an account before.
 */
function setMobile(account: Account, mobile: string) {
  const isFirst = !account.mobile
  if (isFirst) account.isReturning ||= accountIdsOf({ mobile }).length > 0
  account.mobile = mobile
  if (isFirst) giveWelcomeCoupons(account)
}

/** Refuses to unbind the only way to log in to an account. */
function refuseLockout({ mobile, password, providers }: Account) {
  if (!mobile && !password && Object.keys(providers).length === 1) refuse('请先绑定手机号，再解绑微信')
}

export const routes: Routes = {
  'GET /v1/rededa/kejcrmuser/index': ({ user }): AccountDetails => {
    const { mobile, username, nickname, email, idcard, kejcrmuser } = user
    const realname = kejcrmuser.realname ?? ''
    const { issignin: _, ...switches } = user.switches
    return { mobile, username, nickname, email, idcard: maskedIdNumber(idcard), realname, ...switches }
  },

  'POST /v1/rededa/login/validateOtherAccount': ({ input, user }) => {
    if (input.text('mobile')) return checkOtherAccount(user, '手机号', accountByMobile(readMobile(input)))

    const person = providerUser(WECHAT, input.record('loginData')) ?? refuse('授权已失效，请重试')
    const key = wechatProofs.add({ userId: user.id, person })
    return {
      ...checkOtherAccount(user, '微信', accountByWechat(person.id)),
      wechatInfo: { key, nickname: person.nickname },
    }
  },

  'POST /v1/rededa/login/bindMobile': (call) => {
    const { input, user } = call
    const mobile = readMobile(input)
    const otherAccount = accountByMobile(mobile)
    // Checks the merge first, so that a refused one doesn't use up the code.
    if (otherAccount && otherAccount !== user) remainingAccount(user, otherAccount)
    spendCode('bind', mobile, input.text('captcha'), knownPhoneId(otherAccount, call))
    return bindContact(call, otherAccount, (account) => setMobile(account, mobile))
  },

  'GET /v1/rededa/login/getThird': ({ user }) => (user.providers[WECHAT] ? 1 : 0),

  'POST /v1/rededa/login/bindUserThird': (call) => {
    const key = call.input.record('wechatInfo')?.text('key') ?? ''
    const proof = wechatProofs.take(key, ({ userId }) => userId === call.user.id) ?? refuse('授权已失效，请重试')
    const { id } = proof.person
    return bindContact(call, accountByWechat(id), ({ providers }) => (providers[WECHAT] = id))
  },

  'POST /v1/rededa/kejcrmuser/unbundlingThird': ({ input, user }) => {
    if (input.text('platform') !== 'wechat') refuse('暂不支持解绑该平台')
    refuseLockout(user)
    delete user.providers[WECHAT]
  },

  'POST /v1/ems/send': ({ input, user, notify }) => {
    const email = input.text('email')
    if (!['bind', 'changeemail'].includes(input.text('event'))) refuse('验证码类型不正确')
    if (!isMailAddress(email)) refuse('邮箱格式错误!')
    if (email === user.email) refuse('已绑定该邮箱')
    const show = (code: string) => notify(`【Tovimo】邮箱验证码 ${code}，${MAIL_MINUTES}分钟内有效。`, '邮件')
    sendCode('email', `${user.id}:${email}`, show, MAIL_MINUTES)
  },

  'POST /v1/rededa/user/user/bindEmail': ({ input, user }) => {
    const email = input.text('email')
    spendCode('email', `${user.id}:${email}`, input.text('captcha'))
    user.email = email
  },

  'GET /v1/rededa/user/userdevices/index': ({ user }): DeviceSession[] =>
    devices()
      .filter(({ user_id }) => user_id === user.id)
      .sort((one, other) => other.updatetime - one.updatetime)
      .map(({ id, deviceId, deviceModel, updatetime }) => ({
        id,
        deviceId,
        deviceModel,
        updatetime_text: timeText(updatetime),
      })),

  'GET /v1/rededa/login/removeDeviceSession': (call) => {
    const { input, user, token } = call
    const isAll = input.number('isall') === 1
    const ids = input.list('ids').map(Number)
    const endedDevices = devices().filter(
      (device) => device.user_id === user.id && (isAll || (ids.includes(device.id) && device.token !== token)),
    )
    if (!endedDevices.length) refuse('请选择要退出的设备')
    spendCode('removedevice', user.mobile, input.text('captcha'), knownPhoneId(user, call))
    endSessions(endedDevices, token)
  },

  'GET /v1/rededa/user/userloginhistory/index': ({ input, user }) => {
    const ownLogins = loginHistory()
      .filter(({ user_id }) => user_id === user.id)
      .sort((one, other) => other.updatetime - one.updatetime)
    const page = paged(ownLogins, input)
    const data = page.data.map(({ id, region, location, deviceId, updatetime }): LoginHistoryEntry => ({
      id,
      region,
      location,
      deviceId,
      updatetime_text: timeText(updatetime),
    }))
    return { ...page, data }
  },
}
