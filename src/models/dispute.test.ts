/*
 * Checks what the user sees of a dispute: the view of its current state, and the text for a single
 * step. The current time is passed in as an argument, so the clock isn't mocked. Records are built
 * from a default with a deadline one hour ahead, and each case changes only what it is about.
 */
import { expect, test } from 'vitest'
import { HOUR } from '@/common/time'
import { disputeView, nextStep, stepText } from './dispute'

const now = 1_800_000_000_000
/**
 * In seconds, like the times in records, while `now` is in milliseconds. The expected deadlines
 * are therefore multiplied by 1000.
 */
const later = now / 1000 + HOUR
const dispute = (state: number, changes: object = {}) => ({
  state,
  overduetime: later,
  interventiontime: later,
  intervention: 0,
  reason: '临时有事',
  refusereason: '已经备好粮',
  ...changes,
})

/**
 * Who has already sent evidence: 1 means that this party has used its turn.
 */
const [none, user, courier, both] = [
  { user: 0, courier: 0 },
  { user: 1, courier: 0 },
  { user: 0, courier: 1 },
  { user: 1, courier: 1 },
] as const
/**
 * One hour before `now`, so the time for evidence is over and staff decide even if a party hasn't
 * sent any.
 */
const over = { interventiontime: later - 2 * HOUR }

// The columns after the evidence are title, status, rule id, whether a deadline is shown, and the
// buttons, with an asterisk after the main one. A refund in state 3 without evidence from either
// side has the turn "both", hence its empty texts and rule 0.
test.each([
  ['cancelorder', dispute(0), undefined, '伴宠师申请取消订单', '取消原因：临时有事', 20, true, '客服介入 确认取消*'],
  ['cancelorder', dispute(2), user, '请等待伴宠师补充凭证', '您已申请客服介入', 25, true, '确认取消'],
  ['cancelorder', dispute(2), courier, '请补充凭证', /请您及时补充凭证/, 28, true, '确认取消 补充凭证*'],
  ['cancelorder', dispute(2), both, '客服介入', '客服处理中，请耐心等待', 27, false, '确认取消'],
  ['cancelorder', dispute(2, over), user, '客服介入', '客服处理中，请耐心等待', 27, false, '确认取消'],
  ['cancelorder', dispute(5), undefined, '退款成功', '', 20, false, ''],
  ['refund', dispute(0), undefined, '请等待伴宠师处理', /耐心等待伴宠师处理/, 21, true, '关闭退款'],
  ['refund', dispute(2), undefined, '伴宠师已拒绝', '拒绝原因：已经备好粮', 24, true, '客服介入 关闭退款*'],
  ['refund', dispute(2, { refusereason: '' }), undefined, '伴宠师已拒绝', '', 24, true, '客服介入 关闭退款*'],
  ['refund', dispute(3), courier, '请补充凭证', /请您及时补充凭证/, 28, true, '关闭退款 补充凭证*'],
  ['refund', dispute(3), user, '请等待伴宠师补充凭证', '您已申请客服介入', 30, true, '关闭退款'],
  ['refund', dispute(3), none, '', '', 0, true, '关闭退款 补充凭证*'],
  ['refund', dispute(3, { intervention: 1 }), user, '请等待伴宠师补充凭证', '您已申请客服介入', 30, false, '关闭退款'],
  ['refund', dispute(3, over), courier, '客服介入', '客服处理中，请耐心等待', 23, false, '关闭退款'],
  ['refund', dispute(4), undefined, '已退款', '', 21, false, ''],
] as const)('%s %o with evidence of %o: %s', (kind, dispute, sent, title, status, rule, hasDeadline, buttons) => {
  const view = disputeView(kind, dispute, sent, now)
  expect(view).toMatchObject({ title, rule, until: hasDeadline ? later * 1000 : 0 })
  expect(view.status).toEqual(typeof status === 'string' ? status : expect.stringMatching(status))
  expect(view.buttons.map(({ text, isMain }) => text + (isMain ? '*' : '')).join(' ')).toBe(buttons)
})

test('a missing deadline has not passed', () => {
  expect(nextStep('refund', dispute(0, { overduetime: 0 }), undefined, now)).toEqual({ turn: 'courier', until: 0 })
})

/**
 * Spread over the default step below, where the user is 1 and the sitter 1001. Staff are
 * recognized by `admin_id`; their `current_user_id` stays 0.
 */
const [owner, sitter, staff] = [{ current_user_id: 1 }, { current_user_id: 1001 }, { admin_id: 9 }]

test.each([
  ['cancelorder', 3, staff, '处理结果：不支持退款\n处理原因：因'],
  ['cancelorder', 3, sitter, '撤销取消订单申请'],
  ['cancelorder', 1, owner, '确认取消订单'],
  ['refund', 3, staff, '处理结果：不支持退款\n处理原因：因'],
  ['refund', 3, sitter, '因'],
  ['refund', 5, staff, '处理结果：支持退款\n处理原因：因'],
  ['refund', 6, sitter, '拒绝退款 拒绝原因：因'],
] as const)('step %2$i of %1$s by %3$o', (kind, state, by, text) => {
  const step = { state, reason: '因', admin_id: 0, user_id: 1, courier_user_id: 1001, current_user_id: 0, ...by }
  expect(stepText(kind, step)).toBe(text)
  // Without a reason there is no text, whatever the state.
  expect(stepText(kind, { ...step, reason: '' })).toBe('')
})
