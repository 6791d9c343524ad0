/*
 * Builds the public home page of a person, either as a user or as a sitter, depending on the
 * platform in the request. Both forms start from the same shared fields and add their own. Nothing
 * is stored: counts, scores and spending are worked out from the records on each call. The visitor
 * may be missing, and who is looking decides the remark, the follow mark and whether the yearly
 * spending is shown.
 */
import { bcadd, bcsub } from '../../src/common/decimal'
import { platformDay } from '../../src/common/time'
import type { CourierHomepageProfile, HomepageProfile } from '../../src/types/homepage'
import { refuse, type Input } from '../base/call'
import { DAY, now } from '../base/time'
import type { Call, Routes } from '../records/call'
import { annualCards, isValidCard } from '../records/cards'
import { remarkOf } from '../records/chat'
import { countFans, follows, isFollowing } from '../records/follow'
import { factsOf, workOf } from '../records/homepage'
import { likesFor } from '../records/liked'
import { orders } from '../records/order'
import { personOf, type Person } from '../records/people'
import { reviews } from '../records/review'

/** The home pages of users and sitters. */

const yearsText = (years?: number) => (years === undefined ? '' : years ? `${years}年` : '不到1年')

/**
 * Applied to both directions, after the east-west part has been shrunk to the length of a degree
 * at the visitor's latitude.
 */
const KILOMETRES_PER_DEGREE = 111.2

/**
 * Treats the area as flat, which is close enough for short distances. At latitude 30, a place 0.1
 * degrees further east is 0.1 × 0.866 × 111.2, shown as 9.6km. A missing place or a coordinate of
 * 0 gives an empty text.
 */
function distanceText(place: { lng: number; lat: number } | undefined, input: Input): string {
  const [lng, lat] = [input.number('lng'), input.number('lat')]
  if (!place || !lng || !lat) return ''
  const east = (place.lng - lng) * Math.cos((lat * Math.PI) / 180)
  return `${(Math.hypot(east, place.lat - lat) * KILOMETRES_PER_DEGREE).toFixed(1)}km`
}

/**
 * Counts orders by the day of payment in the platform's time and skips unpaid ones. An order of
 * 100.00 with 30.00 repaid adds 70.00.
 */
function spentThisYear(id: number): string {
  const year = platformDay(now()).slice(0, 4)
  return orders()
    .filter(({ user_id, paymenttime }) => user_id === id && paymenttime && platformDay(paymenttime).startsWith(year))
    .reduce((sum, { price, repaid }) => bcadd(sum, bcsub(price, repaid)), '0.00')
}

/**
 * The fields that both kinds of page share. Without a visitor there is no remark to look up, and
 * bio falls back to an empty text.
 */
function profileFields({ id, nickname, avatar, bio = '' }: Person, { visitor }: Call) {
  const { place, keeps, isHidden } = factsOf(id, visitor)
  const name = visitor ? remarkOf(visitor.id, id) : ''
  return {
    id,
    status: isHidden ? 'hidden' : 'normal',
    nickname,
    remark: name ? { name } : undefined,
    avatar,
    chatavatar: avatar,
    bio,
    address: place ? { city: place.city, district: place.district } : undefined,
    clearertime: yearsText(keeps),
    focusnum: follows().filter(({ user_id }) => user_id === id).length,
    fannum: countFans(id),
    upnum: likesFor(id),
    isFollow: isFollowing(visitor, id),
  }
}

function userProfile(person: Person, call: Call): HomepageProfile {
  const { id } = person
  const { joinedAt, switches } = factsOf(id)
  const { isfocusfan, ispersonaldynamic, isshowyearcost } = switches
  // Owners see their own spending even when they hide it from others.
  const isShown = isshowyearcost === 1 || call.visitor?.id === id
  // A person who joined five hours ago has 0 full days and is shown with 1, after 50 hours it is
  // 2.
  return {
    ...profileFields(person, call),
    isvip: annualCards().some((card) => card.user_id === id && isValidCard(card)),
    registereddays: Math.max(1, Math.floor((now() - joinedAt) / DAY)),
    consumptionAmount: isShown ? spentThisYear(id) : '',
    isfocusfan: isfocusfan ? 1 : 0,
    ispersonaldynamic: ispersonaldynamic ? 1 : 0,
    isshowyearcost: isshowyearcost ? 1 : 0,
  }
}

function sitterProfile(person: Person, call: Call): CourierHomepageProfile {
  const { id } = person
  const { place, isVerified, jobs } = factsOf(id)
  const { points = 60, serves, isMerchant, hidesAddress } = workOf(id)
  // Reviews of other sitters add nothing to the list, because flatMap drops the empty array.
  const stars = reviews().flatMap(({ courier_id, score }) => (courier_id === id ? score : []))
  // The mean is rounded to one decimal, so 5, 4 and 4 stars give 4.3.
  return {
    ...profileFields(person, call),
    isaddress: hidesAddress ? 1 : 0,
    distance: distanceText(place, call.input),
    // Sitters without reviews begin with five stars.
    score: stars.length ? Math.round((stars.reduce((sum, one) => sum + one, 0) / stars.length) * 10) / 10 : 5,
    points,
    realnameauthentication: isVerified ? 1 : 0,
    jobList: jobs.map((title) => ({ title })),
    businesstxt: isMerchant ? '商家认证' : '',
    courierservicetime1: yearsText(serves),
  }
}

export const routes: Routes = {
  'GET /v1/rededa/user/user/index': (call) => {
    const person = personOf(call.input.number('user_id')) ?? refuse('用户不存在或已注销')
    // Any platform other than 1, or none, gives the user's page.
    return call.input.number('platform') === 1 ? sitterProfile(person, call) : userProfile(person, call)
  },
}
