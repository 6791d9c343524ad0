/*
 * Takes feedback from users, answers it in place of the staff after a delay, and shows users their
 * own records. Adding a feedback stores it as `normal` and schedules the review, which settles the
 * status and the answer, may give a voucher and then sends a notice. The vouchers themselves show
 * which feedback was rewarded, so no separate record of rewards is kept. Records leave through a
 * function that removes the user's id and contact.
 */
import { CouponType } from '../../src/types/coupon'
import { LONGEST_TEXT, mostPictures } from '../../src/common/limits'
import type { FeedbackCategory, FeedbackRecord } from '../../src/types/feedback'
import { nextId, ownRecord, pageOf, refuse } from '../base/call'
import { DAY, now } from '../base/time'
import { ownPictures } from '../base/uploads'
import { later, state } from '../base/world'
import type { Routes } from '../records/call'
import { coupons, giveCoupon, voucherFor } from '../records/coupon'
import { refuseFlood } from '../records/flood'
import { notify } from '../records/notice'

const REVIEW_SECONDS = 20
/** A user gets at most one voucher within this number of days. */
const VOUCHER_DAYS = 7

const categories: FeedbackCategory[] = [
  { id: '1', name: '功能异常', tips: '闪退、卡顿' },
  { id: '2', name: '界面体验', tips: '显示错乱、不好找' },
  { id: '3', name: '功能建议', tips: '希望增加或改进' },
  { id: '4', name: '订单与支付', tips: '下单、付款、退款' },
  { id: '5', name: '其他', tips: '想说的都可以' },
  { id: 'kefu', name: '在线客服', tips: '着急就直接聊' },
]

interface Feedback extends FeedbackRecord {
  user_id: number
  contact: string
}

/**
 * The keys are the possible values of `status`. Seeds and the review both take their label from
 * here, so the two fields agree.
 */
const texts = { normal: '待处理', adopt: '已采纳', hidden: '已处理' }

type Seed = Partial<Feedback> & { content: string; daysAgo: number }

/** Newest first. */
const feedbacks = state((): Feedback[] => {
  // `daysAgo` is split off so that it is not stored, and the seed is spread last so that its
  // fields replace the defaults. A value of 0.2 puts the time 17280 seconds back, and rounding
  // down keeps it a whole number.
  const feedback = (id: number, { daysAgo, ...seed }: Seed): Feedback => ({
    id,
    user_id: 1,
    score: 0,
    status: 'normal',
    status_text: texts[seed.status ?? 'normal'],
    images: [],
    receipt: '',
    contact: '',
    createtime: Math.floor(Date.now() / 1000 - daysAgo * DAY),
    ...seed,
  })
  return [
    feedback(4, { daysAgo: 0.2, score: 4, content: '希望服务报告里的照片可以一次全部保存到相册。' }),
    feedback(3, {
      daysAgo: 9,
      score: 5,
      status: 'adopt',
      content: '改约时间以后，日历上的小红点还停在原来的日期，要退出重进才会变。',
      images: ['/uploads/scene/3.png', '/uploads/scene/12.png'],
      receipt: '感谢您细心的反馈！这个问题已在 1.2.38 版本修复，送您两张礼品兑换券，快去福利商城挑选吧。',
    }),
    feedback(2, {
      daysAgo: 31,
      score: 3,
      status: 'hidden',
      content: '晚上用的时候页面太亮了，能不能出深色模式？',
      receipt: '您好，深色模式已在计划中，上线后会第一时间通知您。',
    }),
    feedback(1, { daysAgo: 64, score: 5, status: 'hidden', content: '', receipt: '感谢您的五星好评！' }),
  ]
})

/** Returns whether a recent feedback has already earned the user a voucher. */
function hasRecentVoucher(user_id: number) {
  const rewardedIds = new Set(coupons().map(({ feedback_id }) => feedback_id))
  // The days count from when the rewarded feedback was written, not from when the voucher was
  // given. One written eight days ago no longer blocks a new voucher.
  return feedbacks().some(
    (row) => row.user_id === user_id && rewardedIds.has(row.id) && row.createtime > now() - VOUCHER_DAYS * DAY,
  )
}

/** Answers a feedback as the staff, who adopt every description unless it contains 驳回. */
function review(feedback: Feedback) {
  const { id, user_id, content } = feedback
  // A rating without words is answered but not adopted, so it cannot earn a voucher.
  const isAdopted = content !== '' && !content.includes('驳回')
  // This has to be settled before the voucher is given below, or this feedback's own voucher could
  // count as the recent one.
  const isRewarded = isAdopted && !hasRecentVoucher(user_id)
  const voucherText = isRewarded ? '送您一张礼品兑换券。' : `礼品兑换券每 ${VOUCHER_DAYS} 天最多赠送一张。`
  // The stored object itself is changed, so the lists show the answer without a further step.
  feedback.status = isAdopted ? 'adopt' : 'hidden'
  feedback.status_text = texts[feedback.status]
  feedback.receipt = isAdopted
    ? `感谢您的反馈！我们已采纳并安排改进。${voucherText}`
    : '感谢您的反馈，我们已经记录下来。'
  if (isRewarded) giveCoupon(user_id, CouponType.Gift, voucherFor(id))
  notify(user_id, 'notice', {
    title: '您的反馈有回复了',
    content: feedback.receipt,
    url: `/pages/user/feedback/detail?id=${id}`,
    modules: 'feedback',
    modules_id: id,
  })
}

/** Returns a feedback in the form that its writer gets. */
const feedbackRecord = ({ user_id: _, contact: _contact, ...feedback }: Feedback): FeedbackRecord => feedback

export const routes: Routes = {
  'GET /v1/vururada/feedback/categoryList': () => categories,

  'POST /v1/vururada/feedback/add': ({ input, user }) => {
    refuseFlood(user)
    // The category is only checked against the list and does not become part of the record.
    if (!categories.some(({ id }) => id === input.text('feedbacktype'))) refuse('请选择问题分类')
    const images = ownPictures(user, input.list('images'), { most: mostPictures.report })
    const score = input.number('score')
    // Only whole numbers from 0 to 5 pass, so 4.5 is refused.
    if (![0, 1, 2, 3, 4, 5].includes(score)) refuse('评分不正确')

    const feedback: Feedback = {
      id: nextId(),
      user_id: user.id,
      score,
      status: 'normal',
      status_text: texts.normal,
      content: input.text('content', LONGEST_TEXT),
      images,
      receipt: '',
      contact: input.text('contact'),
      createtime: now(),
    }
    // The list and the delayed review share this object. With a copy in either place, the answer
    // would not reach the stored record.
    feedbacks().unshift(feedback)
    later(REVIEW_SECONDS, () => review(feedback))
  },

  'GET /v1/vururada/feedback/lists': ({ input, user }) =>
    pageOf(
      feedbacks().filter(({ user_id }) => user_id === user.id),
      input,
      feedbackRecord,
    ),
  'GET /v1/vururada/feedback/detail': ({ input, user }) =>
    feedbackRecord(ownRecord(feedbacks(), input.number('id'), user)),
}
