/*
 * Answers a user's calls about the visits of an order: listing and moving them, answering a
 * sitter's proposals, and settling visits of a sitter who gave the order back. The handlers find
 * the order through `ownOrder` or `ownOrders`, then change its records in place. Both ways to move
 * visits end in `placeVisits`, which looks for clashes before it writes. For a former sitter,
 * `markFormer` sets `isout` on single visits and `settle` reads these marks, so marking has to
 * come first.
 */
import type { PagedResult } from '../../src/types/common'
import { OrderState } from '../../src/types/order'
import {
  ProposalStatus,
  VisitStatus,
  type PreScheduleEntry,
  type ScheduleNegotiation,
  type ServiceScheduleEntry,
} from '../../src/types/visit'
import { timeFormat } from '../../src/common/time'
import { isServed } from '../../src/models/order'
import { canMove, canMoveVisits } from '../../src/models/visit'
import { visitTimes } from '../../src/models/visit-times'
import { paged, refuse } from '../base/call'
import { grouped } from '../base/rows'
import { isDay } from '../base/time'
import type { Call, Routes } from '../records/call'
import { orders, ownOrder, type Order } from '../records/order'
import { answerProposals } from '../records/order-life'
import { sendCard } from '../records/order-news'
import { dropProposals } from '../records/visit-proposal'
import { refundOpenVisits, notifyRefund } from '../records/refund-life'
import { payRewards } from '../records/rewards'
import { visitRow, type Visit } from '../records/visit'

function listVisits(call: Call): PagedResult<ServiceScheduleEntry> {
  const { visits, state } = ownOrder(call, 'order_id')
  return paged(
    visits.map((visit) => visitRow(visit, state)),
    call.input,
  )
}

type Moment = Pick<Visit, 'servicedate' | 'doortime'>
/**
 * Serves both as the key for clashes and as the sort key. The date comes first, so visits sort by
 * day and then by time.
 */
const keyOf = ({ servicedate, doortime }: Moment) => `${servicedate} ${doortime}`

/**
 * Moves visits to other times, either all or none. No visit may move to the time of another one that is still to come.
 * Visits that stay aren't compared: two of them may have been booked for any time of the same day.
 */
function placeVisits({ visits }: Order, moves: (Moment & { id: number })[]) {
  const movesById = new Map(moves.map((move) => [move.id, move]))
  // `booked` comes before the spread of the visit, so a value already stored there wins: a visit
  // moved from the 5th to the 7th and later to the 9th keeps the 5th. These are copies, so the
  // order itself hasn't changed yet.
  const movedVisits = visits.map((visit) => ({
    booked: visit.servicedate,
    ...visit,
    ...movesById.get(visit.id),
  }))
  const comingVisitsAt = grouped(
    movedVisits.filter(({ status }) => status !== VisitStatus.Refunded),
    keyOf,
  )
  // Clashes are looked up after all moves are applied, so two visits can swap their times in one
  // call. Refunded visits were left out above and block nothing. The check has to come before the
  // splice, so that a refused call leaves the order's visits as they were.
  if (moves.some((move) => comingVisitsAt(keyOf(move)).some(({ id }) => id !== move.id))) refuse('时间重复，请重新选择')
  // Splicing fills the same array again, so code that already holds `order.visits` sees the moved
  // visits too.
  visits.splice(0, visits.length, ...movedVisits.sort((one, other) => keyOf(one).localeCompare(keyOf(other))))
}

/** Checks the moves, and makes them. No visit may move into the past. */
function moveUpcomingVisits(order: Order, moves: (Moment & { id: number })[]) {
  for (const { id, servicedate, doortime } of moves) {
    const visit = order.visits.find((visit) => visit.id === id) ?? refuse('上门记录不存在')
    if (!canMove(visit)) refuse(`${visit.servicedate}的服务已开始或已结束，不能修改时间`)
    if (!isDay(servicedate) || servicedate < timeFormat()) refuse('上门日期已过，请重新选择')
    // A visit may have been booked for a time that isn't offered. On another day it can keep this time.
    const keepsTime = doortime === visit.doortime && servicedate > timeFormat()
    // For today, even an unchanged time has to be among those that `visitTimes` returns, because
    // `keepsTime` needs a later day.
    const isOffered = keepsTime || visitTimes(servicedate, 2).some(({ value }) => value === doortime)
    if (!isOffered) refuse('所选上门时段已过，请重新选择')
  }
  placeVisits(order, moves)
}

function moveVisits(call: Call) {
  const order = ownOrder(call, 'order_id')
  if (!canMoveVisits(order)) refuse('当前订单状态不能修改上门时间')
  const moves = call.input.records('data').map((row) => ({
    id: row.number('id'),
    servicedate: row.text('servicedate'),
    doortime: row.text('doortime'),
  }))
  // An empty list ends the call without an error, and no card is sent.
  if (!moves.length) return
  moveUpcomingVisits(order, moves)
  dropProposals(
    order,
    moves.map(({ id }) => id),
  )
  sendCard(order, {
    type: 'modifyToCourier',
    content: { title: '上门时间已修改', content: `${order.title}的${moves.length}次上门时间有变动，请留意新的安排。` },
  })
}

/* ---- other times that the sitter proposes ---- */

function answerProposal(call: Call) {
  const order = ownOrder(call, 'order_id')
  const status = call.input.number('status')
  if (status !== ProposalStatus.Accepted && status !== ProposalStatus.Refused) refuse('请选择是否修改上门时间')
  const isAccepted = status === ProposalStatus.Accepted
  const answers = call.input.records('data').map((row) => ({
    proposal: order.proposals.find(({ id }) => id === row.number('id')) ?? refuse('协商记录不存在'),
    time: row.text('confirmdoortime'),
    isAtOnce: row.number('immediately') === 1,
  }))
  // A proposal counts as open while its status is falsy. Rows answered earlier are skipped: of
  // three rows with one already answered, the other two go on.
  const openAnswers = answers.filter(({ proposal }) => !proposal.status)
  if (!openAnswers.length) refuse('协商已处理，请刷新后查看')
  if (isAccepted) accept(order, openAnswers)
  else for (const { proposal } of openAnswers) proposal.status = ProposalStatus.Refused
  answerProposals(order, isAccepted)
}

/** The time of a visit if the user accepts that the sitter comes at once. */
const ANY_TIME = '08:00-20:00'

/**
 * Checks all chosen times, then moves the visits, then marks the proposals. `placeVisits` may
 * refuse because of a clash, and the proposals have to stay open in that case.
 */
function accept(order: Order, answers: { proposal: ScheduleNegotiation; time: string; isAtOnce: boolean }[]) {
  const chosenTimes = answers.map(({ proposal, time, isAtOnce }) => {
    // The offered times are one text with commas, in which the word `immediately` stands for
    // coming at once. If it is offered and `isAtOnce` is set, the visit gets `08:00-20:00` and
    // `time` is ignored.
    const offeredTimes = proposal.doortime.split(',')
    if (!offeredTimes.includes(isAtOnce ? 'immediately' : time)) refuse('所选时间不在伴宠师提供的时间内，请重新选择')
    return { proposal, doortime: isAtOnce ? ANY_TIME : time }
  })
  // A proposal whose visit is gone or can't be moved any more causes no move, but is marked as
  // accepted below like the others.
  const isPlanned = (id: number) => order.visits.some((visit) => visit.id === id && canMove(visit))
  const moves = chosenTimes
    .map(({ proposal: { servicechedule_id: id, servicedate }, doortime }) => ({ id, servicedate, doortime }))
    .filter(({ id }) => isPlanned(id))
  placeVisits(order, moves)
  for (const { proposal, doortime } of chosenTimes)
    Object.assign(proposal, { status: ProposalStatus.Accepted, confirmdoortime: doortime })
}

/* ---- sitters who gave the order back ---- */

const formerOf = ({ cancellations }: Order) => cancellations.map(({ courier_user_id }) => courier_user_id)

function listFormer(call: Call): PagedResult<PreScheduleEntry> {
  const sitter = call.input.number('courier_user_id')
  const order = ownOrder(call, 'order_id')
  const servedVisits = order.visits.filter(({ servedBy }) => servedBy === sitter && formerOf(order).includes(sitter))
  return paged(
    servedVisits.map(({ id, servicedate, doortime, status, isout }) => ({
      id,
      servicedate,
      doortime,
      status,
      pre_courier_user_id: sitter,
      isout: isout ? 1 : 0,
    })),
    call.input,
  )
}

const ownOrders = ({ user }: Call) => orders().filter(({ user_id }) => user_id === user.id)

function markFormer(call: Call) {
  const id = call.input.number('ids')
  const order =
    ownOrders(call).find(({ visits }) => visits.some((visit) => visit.id === id)) ?? refuse('上门记录不存在')
  const visit = order.visits.find((visit) => visit.id === id)!
  const record = order.cancellations.find(({ courier_user_id }) => courier_user_id === visit.servedBy)
  // Without a record the status is `undefined`, so this also refuses visits whose sitter hasn't
  // given the order back.
  if (record?.status !== 0) refuse('服务费已结算，不能再修改')
  visit.isout = call.input.number('isout') === 1
}

/**
 * Settles the days of a sitter who gave the order back. The sitter is paid for the days that were served. All others
 * are planned again, or refunded if the order has ended.
 */
function settle(call: Call) {
  const id = call.input.number('id')
  const order =
    ownOrders(call).find(({ cancellations }) => cancellations.some((record) => record.id === id)) ??
    refuse('结算记录不存在')
  // If the refund is refused, its visits get back their previous status.
  if (order.state === OrderState.Refunding) refuse('订单正在退款，请处理完后再确认')
  const record = order.cancellations.find((record) => record.id === id)!
  // From now on `markFormer` refuses changes to this sitter's visits in the order, because it
  // accepts only status 0.
  record.status = 1
  const missed = order.visits.filter(({ servedBy, isout }) => servedBy === record.courier_user_id && isout)
  // Clearing `servedBy` detaches the visits from the former sitter, so `listFormer` no longer
  // returns them. The list is taken beforehand because its filter reads the fields that are
  // cleared here.
  for (const visit of missed)
    Object.assign(visit, { status: VisitStatus.Planned, servedBy: undefined, servedAt: undefined, isout: undefined })
  if (!missed.length) return payRewards(order)
  if (!isServed(order)) return
  const refund = refundOpenVisits(order, '伴宠师没有上门的日期')
  notifyRefund(refund, '没有上门的日期已退款', '款项退回原支付方式，可在退款详情中查看去向。')
}

export const routes: Routes = {
  'GET /v1/rededa.user.servicechedule/index': listVisits,
  'POST /v1/rededa.user.servicechedule/multi': moveVisits,

  'GET /v1/rededa.common.servicechedulenegotiation/index': (call) =>
    paged(ownOrder(call, 'order_id').proposals, call.input),
  'POST /v1/rededa.common.servicechedulenegotiation/batchConfirmDoortime': answerProposal,

  'GET /v1/rededa.store.order.orderservicechedulepre/index': listFormer,
  'POST /v1/rededa.store.order.orderservicechedulepre/updateStatus': markFormer,
  'POST /v1/rededa.store.order.order/confirmServiceFee': settle,
}
