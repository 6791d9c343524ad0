import { ProposalStatus, VisitStatus, type ScheduleNegotiation } from '../../src/types/visit'
import type { Order } from './order'
import { changeCards, sendCard, notifyOwner } from './order-news'
import { proposalFor } from './visit'

/** Sitters can propose other times for visits. */

const MOST_PROPOSALS = 3

export function proposeTimes(order: Order) {
  const { title, visits } = order
  order.proposals = visits
    .filter(({ status }) => status === VisitStatus.Planned)
    .slice(0, MOST_PROPOSALS)
    .map((visit) => proposalFor(visit, visits))
  sendCard(order, {
    type: 'ordermodifiedservicetouser',
    content: {
      title: '伴宠师申请修改上门时间',
      content: `${title}预约的时间我不太方便，您看换到下面的时间可以吗？`,
    },
    isComment: 0,
    commentBtn: '查看并确认',
  })
  notifyOwner(order, {
    title: '伴宠师想调整上门时间',
    content: `伴宠师为${title}提供了其他上门时间，请确认。`,
    modules: 'ordermodify',
  })
}

/** Updates the card in the chat, so that it doesn't ask for an answer any more. */
const closeCards = (order: Order, isComment: 1 | 2) =>
  changeCards(order, 'ordermodifiedservicetouser', { isComment, commentBtn: '查看订单' })

/** Refuses all open proposals when the sitter sets out. Their visits keep the booked times. */
export function closeProposals(order: Order) {
  const openProposals = order.proposals.filter(({ status }) => !status)
  if (!openProposals.length) return
  for (const proposal of openProposals) proposal.status = ProposalStatus.Refused
  closeCards(order, 2)
}

/** Removes the proposals for visits that the user has moved. They would bring these visits back to their old days. */
export function dropProposals(order: Order, visits: readonly number[]) {
  const isMoot = ({ status, servicechedule_id }: ScheduleNegotiation) => !status && visits.includes(servicechedule_id)
  if (!order.proposals.some(isMoot)) return
  order.proposals = order.proposals.filter((proposal) => !isMoot(proposal))
  const isAnswered = order.proposals.every(({ status }) => status)
  if (isAnswered) closeCards(order, 2)
}

/** Sends the user's answer to the sitter in the chat. */
export function sendAnswer(order: Order, isAccepted: boolean) {
  const { title } = order
  closeCards(order, isAccepted ? 1 : 2)
  if (isAccepted)
    sendCard(order, {
      type: 'confirmServiceDateToCourier',
      content: { title: '上门时间已确认', content: `${title}可以换到新的时间，请按时上门。` },
    })
  else
    sendCard(order, {
      type: 'refuseServiceDateToCourier',
      content: { title: '不修改上门时间', content: `${title}需要按原来的时间上门，不方便的话请取消接单。` },
    })
}
