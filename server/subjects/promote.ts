/*
 * Runs the activities in which friends help a user to get a coupon. currentActivity supplies the
 * link, helpFriend adds those who registered through it, and collectReward gives the coupon once
 * enough have helped. The steps share the stored activity and the map of signatures, where an
 * entry stands for one help that is still open.
 */
import { CouponType } from '../../src/types/coupon'
import type { CouponActivity, ListedActivity } from '../../src/types/promote'
import { momentText } from '../base/time'
import { pageOf, refuse } from '../base/call'
import type { Call, Routes } from '../records/call'
import { giveCoupon } from '../records/coupon'
import {
  activities,
  activityRecord,
  hasEnoughFriends,
  isOpenActivity,
  isTimeUp,
  signatures,
  startActivity,
} from '../records/promote'

/** The coupon that users get with the help of friends. */
const reward = { title: '好友助力专享券', price: '15.00' }
const VALID_DAYS = 7

const couponActivities = (user: { id: number }) =>
  activities().filter(({ type, share_user_id }) => type === 0 && share_user_id === user.id)

/** Returns the user's current activity. Starts a new one if the last one is over. */
function currentActivity({ user, origin }: Call): CouponActivity {
  // An activity stays current until its time is up, even after its coupon has been taken, so the
  // user can't start another one earlier.
  const activity = couponActivities(user).find((row) => !isTimeUp(row)) ?? startActivity(user.id, 0)
  const record = activityRecord(activity, origin)
  const { title, price } = reward
  // The activity's id doubles as the coupon's id, which is why collectReward compares the same id
  // with both aid and coupon_id.
  const coupon = { id: activity.id, title, expiretime: `领取后${VALID_DAYS}天内有效`, receive: record.receive }
  return { ...record, aid: activity.id, price, coupon }
}

function collectReward({ input, user }: Call) {
  const activity = couponActivities(user).find(
    ({ id }) => id === input.number('aid') && id === input.number('coupon_id'),
  )
  if (!activity) refuse('优惠券不存在')
  if (activity.isTaken) refuse('您已经领取过这张优惠券')
  if (!hasEnoughFriends(activity)) refuse('助力的好友还不够，暂时不能领取')
  if (isTimeUp(activity)) refuse('领取时间已过，请重新邀请好友')
  // Marked before the coupon is given, so a repeated request stops at the check of isTaken.
  activity.isTaken = true
  giveCoupon(user.id, CouponType.Plain, reward, VALID_DAYS)
}

/** Newest first. */
function listActivities({ input, user, origin }: Call) {
  // reverse works on the new array that filter has made, so the stored activities keep their
  // order.
  return pageOf(couponActivities(user).reverse(), input, (activity): ListedActivity => ({
    ...activityRecord(activity, origin),
    aid: activity.id,
    price: reward.price,
    type_text: reward.title,
    expiretime_text: momentText(activity.expiretime),
  }))
}

/**
 * Adds the user to the helpers of an activity. Only users who have registered through its link can help, and only once.
 */
function helpFriend({ user, input }: Call) {
  const signature = input.text('couponsignature')
  const activity = signatures().get(signature)
  // The signature has to be known and has to belong to this very user, and the activity has to be
  // open now, not just at registration. It may have filled up in the meantime.
  if (!activity || user.couponsignature !== signature || !isOpenActivity(activity)) refuse('助力链接已失效')
  // Removes the signature from the map and from the user, so a second request finds nothing to
  // redeem.
  signatures().delete(signature)
  user.couponsignature = undefined
  activity.userlist.push({ id: user.id, avatar: user.avatar })
}

export const routes: Routes = {
  'GET /v1.rededa.operationaltools.sharecoupon/getCoupon': currentActivity,
  'POST /v1/rededa/promote/receiveCoupon': collectReward,
  'GET /v1.rededa.operationaltools.sharecoupon/index': listActivities,
  'POST /v1/rededa/promote/addInviteUserTuan': helpFriend,
}
