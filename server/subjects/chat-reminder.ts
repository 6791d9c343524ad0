/*
 * Reminds a chat partner by WeChat, text message or phone, and sets up private calls. checkPartner
 * runs before anything is charged or sent, so a refused partner costs nothing. Text messages,
 * phone reminders and private calls pass through chargeReminder, which shares its daily counts
 * among them by method, while the WeChat notice is free and held back by refuseFlood. The notices
 * are written to the console, and remind then lets the partner or the agent react.
 */
import { randomInt } from 'node:crypto'
import { timeFormat } from '../../src/common/time'
import { refuse } from '../base/call'
import { state } from '../base/world'
import type { Account } from '../records/account'
import type { Call, Needs, Routes } from '../records/call'
import { checkPartner } from '../records/chat'
import { remindAgent } from '../records/chat-agent'
import { remindPartner } from '../records/chat-partner'
import { reminderFees } from '../records/config'
import { refuseFlood } from '../records/flood'
import { isAgent, personOf } from '../records/people'
import { addPrivateCall } from '../records/private-call'
import { changeBalance } from '../records/wallet'

/** Ways to reach a chat partner who doesn't answer. */

const fees = {
  短信提醒: { free: reminderFees.number_of_sms_alerts, fee: reminderFees.number_of_sms_cost },
  电话提醒: { free: reminderFees.number_of_voice_alerts, fee: reminderFees.number_of_voice_cost },
  隐私通话: {
    free: reminderFees.huawei_privatenumber_freeremindtime,
    fee: reminderFees.huawei_privatenumber_remindfee,
  },
}

/** The number of reminders, by user, method and day. */
const reminderCounts = state(() => new Map<string, number>())

/** The first reminders of a day are free, the others are paid from the balance. */
function chargeReminder(user: Account, way: keyof typeof fees) {
  const { free, fee } = fees[way]
  // The partner isn't part of the key, so the free reminders of a day are shared by all of a
  // user's chats. A new day gives a new key, and the count starts at 0.
  const key = [user.id, way, timeFormat()].join()
  const count = reminderCounts().get(key) ?? 0
  // The count is that of the earlier reminders: with 2 free ones, counts 0 and 1 cost nothing, and
  // the third reminder is paid. If the charge throws, the count stays as it was, and the callers
  // send nothing.
  if (count >= free) changeBalance(user, `-${fee}`, { type: 'sys', memo: way, service_ids: '' })
  reminderCounts().set(key, count + 1)
}

const remind = (partner: number, user: Account) =>
  isAgent(partner) ? remindAgent(user.id) : remindPartner(partner, user.id)

/**
 * Builds the handler for one method. The name of the method selects the fee, and also appears in
 * the bill and the log.
 */
const remindBy =
  (way: '短信提醒' | '电话提醒') =>
  ({ input, user }: Call) => {
    const partner = checkPartner(user, input.number('userid'))
    chargeReminder(user, way)
    console.info(`[${way}] ${personOf(partner)?.nickname}：${user.nickname}在 Tovimo 等您回复`)
    remind(partner, user)
  }

/** Calls the partner. Returns the number that connects both, so that neither learns the other's own number. */
function callPartner({ input, user }: Call): string {
  const partner = checkPartner(user, input.number('to_user_id'))
  chargeReminder(user, '隐私通话')
  addPrivateCall(user.id, partner)
  // The upper bound is exclusive, so there are always eight digits after 170, which makes the
  // eleven of a Chinese mobile number.
  return `170${randomInt(10_000_000, 100_000_000)}`
}

/**
 * Input names by route, separated by spaces. The keys have to match those of routes below. Some
 * names, such as platform, aren't read by the handlers here.
 */
export const needs: Needs = {
  'POST /v1/vururada/chat/chatNoReplyWechatNotice': 'data userid type platform isold',
  'POST /v1/vururada/chat/chatNoReplySmsNotice': 'userid event platform',
  'POST /v1/common/voiceCall': 'userid platform',
  'POST /v1.rededa.privatenumber/call': 'to_user_id platform',
}

export const routes: Routes = {
  'POST /v1/vururada/chat/chatNoReplyWechatNotice': ({ input, user }) => {
    // Comes first, so that a flood of requests is stopped before any other work.
    refuseFlood(user)
    const partner = checkPartner(user, input.number('userid'))
    const reminder = input.record('data')?.whole() ?? refuse('提醒内容不能为空')
    console.info(`[微信] ${personOf(partner)?.nickname}：${JSON.stringify(reminder)}`)
    remind(partner, user)
  },
  'POST /v1/vururada/chat/chatNoReplySmsNotice': remindBy('短信提醒'),
  'POST /v1/common/voiceCall': remindBy('电话提醒'),
  'POST /v1.rededa.privatenumber/call': callPartner,
}
