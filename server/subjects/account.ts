/*
 * Answers requests about the current login: whether it is valid, whose profile it belongs to, and
 * how its device and its WeChat account are linked. Push binding and logout both find the device
 * by the request's token and do nothing if there is none. Logout also undoes the push binding.
 */
import { MessageOnly } from '../base/call'
import { releaseDevice } from '../base/socket'
import { followCode } from '../outside/official-account'
import { drawCode } from '../pictures/code'
import type { Call, Routes } from '../records/call'
import { deviceOf, loginResult } from '../records/login'

/**
 * Shared by the GET and the POST route, so both give the same answer.
 */
const profile = ({ user, token }: Call) => loginResult(user, token)

export const routes: Routes = {
  'GET /v1/token/check': ({ visitor }) => new MessageOnly(visitor ? 'ok' : '请重新登录'),
  'GET /v1/rededa/kejcrmuser/getUserInfo': profile,
  'POST /v1/rededa/kejcrmuser/getUserInfo': profile,
  /** 1 if it is the user's own phone number, otherwise 0. */
  'GET /v1/rededa/kejcrmuser/checkUserMobile': ({ input, user }) => ({
    code: input.text('mobile') === user.mobile ? 1 : 0,
  }),
  'GET /v1/rededa/kejcrmuser/getwechath5': ({ visitor }) => (visitor?.officialAccount ? 1 : 0),

  'GET /v1/rededa/kejcrmuser/bindwechat': ({ user, origin }) => {
    // The callback sets the flag that `getwechath5` reports as 1. Asking for the picture doesn't
    // set it here.
    const code = followCode(() => (user.officialAccount = true), origin)
    return { image: `data:image/png;base64,${drawCode(code).toString('base64')}` }
  },

  'GET /v1/rededa/kejcrmuser/getminiprogramstemplateid': () => ({
    OrderCancelToUserMiniProgramsTemplateId: 'tpl-order-cancelled',
    courierServiceOrderToUserMiniProgramsTemplateId: 'tpl-visit-started',
    orderCommentToUserMiniProgramsTemplateId: 'tpl-order-comment',
    chatNoReplyWechatNoticeUserMiniProgramsTemplateId: 'tpl-chat-waiting',
  }),

  'GET /v1/push.jpush/userBinding': ({ user, token, input }) => {
    const alias = input.text('alias')
    const device = deviceOf(token)
    // The alias has to match the logged-in user, so user 2 must send `user2`. Any other alias is
    // ignored without an error.
    if (device && alias === `user${user.id}`) device.push = { registrationId: input.text('registrationId'), alias }
  },

  'POST /v1/rededa/login/logout': ({ token }) => {
    const device = deviceOf(token)
    if (!device) return
    releaseDevice(device.user_id, device.deviceId)
    // The device entry itself stays and only loses its token and push binding.
    Object.assign(device, { token: '', push: undefined })
  },
}
