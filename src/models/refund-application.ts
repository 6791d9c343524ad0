import type { ModalOptions } from '@/platform/ui'
import { CardKind } from '@/types/cards'
import { OrderState } from '@/types/order'
import { RefundKind, type RefundApplyInput, type RefundPreview } from '@/types/refund'
import { refundKind } from './refund'

/** Tips and questions before an application for a refund. `share` is the fraction that a sitter or carrier keeps. */

const percent = (share: number) => `${Number((share * 100).toFixed(2))}%`

export const isTransport = ({ order_type }: Pick<RefundApplyInput, 'order_type'>) => order_type === 'tow_order'
export const isSitters = ({ order_type }: Pick<RefundApplyInput, 'order_type'>) => order_type === 'courier_order'

const forVisits = (share: number) =>
  `下单后，若无伴宠师接单或伴宠师未到宠主家时，可以无责取消。若伴宠师操作已到宠主家，则需扣除该笔订单单次服务费的${percent(share)}来弥补对伴宠师的损失。`

const forTransport = (share: number) =>
  `支付后，若商家未接到宠物，可以无责申请退款。若商家已经接到宠物，则需扣除该笔订单服务费的${percent(share)}来弥补商家的损失。`

export const forCards = (share: number) =>
  `下单后，若无伴宠师接单或伴宠师未前往宠主家时，可以无责取消，将退还本次次卡使用次数。若伴宠师已经开始前往宠主家，则本次次卡使用次数不返还，需扣除该笔订单单次服务费的${percent(share)}来弥补伴宠师的损失，单次服务费的${percent(1 - share)}将转入您的余额。`

const forSitters =
  '接单人已经产生实质服务行为的，或接单人依约已完成服务的，若您申请退款或拒绝接受服务，需与接单人协商一致。'

/** Returns the terms for transports and count cards, or `undefined` for other orders. */
const specialTip = (input: RefundApplyInput, share: number) =>
  isTransport(input) ? forTransport(share) : input.goods.usercardid ? forCards(share) : undefined

/** Returns the tip on the form. */
export const refundTip = (input: RefundApplyInput, share: number) =>
  (!isTransport(input) && input.goods.usercardid ? forCards : forVisits)(share)

export const atDoorTip = (share: number) =>
  `伴宠师已到宠主家，此时取消订单，需扣除该笔订单单次服务费的${percent(share)}来弥补伴宠师的损失。`

/** Returns the explanations behind the question mark beside the amount. */
export const amountTips = (input: RefundApplyInput, share: number): string[] =>
  [specialTip(input, share), isSitters(input) ? forSitters : forVisits(share)].filter((tip) => tip !== undefined)

/** Returns the explanation of the amount for users who apply again. */
export const amountTipAgain = (input: RefundApplyInput, share: number): string =>
  specialTip(input, share) ??
  `下单后，若无伴宠师接单或伴宠师未前往宠主家时，可以无责取消。若伴宠师已经开始前往宠主家，则需扣除该笔订单单次服务费的${percent(share)}来弥补对伴宠师的损失。`

/** Returns a text that asks the user to wait a little longer. */
export const waitingTip = (input: RefundApplyInput) =>
  isSitters(input)
    ? '申请退款后，您可以到Tovimo平台首页下单，同时派单给多个伴宠师，接单率高达99%'
    : '暂时无人接单的订单，平台会安排人工派单，接单率高达99%，请您再耐心等待一下哦。\n说明：晚上或夜间下单的订单，由于伴宠师都已休息，一般需要等到上午8点后，伴宠师才接单。'

const withVisits: (OrderState | undefined)[] = [
  OrderState.Paid,
  OrderState.Accepted,
  OrderState.OnTheWay,
  OrderState.Serving,
  OrderState.Served,
  OrderState.Completed,
  OrderState.Assigned,
  OrderState.WaitingForSitter,
]

/** Returns whether the user chooses the visits to refund. A repeated application is for the same visits. */
export const choosesVisits = ({ isoneservicechedule, state }: RefundApplyInput) =>
  isoneservicechedule === 0 && withVisits.includes(state)

const cards: CardKind[] = [CardKind.Annual, CardKind.Count]

export const isCardRefund = ({ yearcard }: Pick<RefundApplyInput['goods'], 'yearcard'>) => cards.includes(yearcard)

/** Returns the questions that the user confirms one after the other. `money` is the typed amount. */
export function refundQuestions(
  input: RefundApplyInput,
  { platformprice, pricetoamount, timecardnum, forServiceTimes }: RefundPreview,
  money: string,
  share: number,
): ModalOptions[] {
  const questions: ModalOptions[] = []
  const hasSeveral = input.isoneservicechedule === 0
  const keepsPart = Number(platformprice) > 0
  const explainsCard = !hasSeveral && !isTransport(input) && input.goods.usercardid && keepsPart
  if (hasSeveral && forServiceTimes > 0) {
    questions.push({ title: '提示', content: '您确定要退订所选服务日期吗？', cancelled: '已取消' })
  } else if (explainsCard) {
    const toBalance = Number(pricetoamount) > 0 ? `退${pricetoamount}元到您的余额中,` : ''
    const content = `伴宠师已经开始前往宠主家，需扣除该笔订单单次服务费的${percent(share)}来弥补伴宠师的损失。由于您使用了次卡，本次使用次数不返还，扣除${platformprice}元来弥补伴宠师的损失，${toBalance}您确定要退款吗？`
    questions.push({ title: '提示', content, cancelled: '已取消' })
  } else if (isSitters(input) && refundKind(input.order_type, input.state) === RefundKind.NotAccepted) {
    const content =
      '亲，您可以到Tovimo平台首页下单，同时派单给多个伴宠师，接单率高达99%。若6小时无人接单，自动全额退款。'
    questions.push({ title: '确认', content })
  }
  const parts = [
    keepsPart && `扣除${platformprice}元来弥补${isTransport(input) ? '商家' : '伴宠师'}的损失,`,
    Number(money) > 0 && `退款金额为${money}元，`,
    timecardnum > 0 && `退还次卡使用次数${timecardnum}次,`,
    '您确定要退款吗',
  ]
  questions.push({ title: '提示', content: parts.filter(Boolean).join('') })
  return questions
}
