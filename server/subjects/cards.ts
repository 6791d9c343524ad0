import type { AnnualCard, AnnualCardSummary, CountCard, ServiceCredit } from '../../src/types/cards'
import { timeFormat } from '../../src/common/time'
import { Said } from '../base/call'
import { state } from '../base/world'
import type { Routes } from '../records/call'
import { serviceGoods } from '../records/catalogue'
import type { Count } from '../records/statistics'

type Owned<Card> = Card & { user_id: number }

const DAY = 24 * 60 * 60 * 1000
const dayFromNow = (days: number) => timeFormat(Date.now() + days * DAY)
const skusOf = (goodsId: number) => serviceGoods(goodsId)?.sku ?? []

export const annualCards = state((): Owned<AnnualCard>[] => [
  {
    id: 1,
    user_id: 1,
    discount: 0.9,
    endtime_text: dayFromNow(212),
    total_num_name: '3次',
    refundnum: 2,
    urgentnum: 3,
  },
])

/** A booking takes card "1" for the annual card, so no count card has that id. */
export const countCards = state((): Owned<CountCard>[] => [
  {
    id: 101,
    user_id: 1,
    title: '喂猫 10 次卡',
    goods_id: 1,
    goods_sku_id: skusOf(1).map(({ id }) => id),
    petnum: 2,
    num: 7,
    total_num_name: '10次',
    left_num_name: '剩余7次',
    starttime_text: dayFromNow(-64),
    endtime_text: dayFromNow(1031),
    level: 1,
  },
  {
    id: 102,
    user_id: 1,
    title: '遛狗 10 次卡',
    goods_id: 11,
    goods_sku_id: skusOf(11).map(({ id }) => id),
    petnum: 1,
    num: 4,
    total_num_name: '10次',
    left_num_name: '剩余4次',
    starttime_text: dayFromNow(-120),
    endtime_text: dayFromNow(975),
    level: 1,
  },
])

export const serviceCredits = state((): Owned<ServiceCredit>[] => {
  const [sku] = skusOf(1)
  return [
    {
      id: 1,
      user_id: 1,
      goods_id: 1,
      goods_sku_id: sku?.id ?? 0,
      level: 1,
      goods: { title: '上门喂猫', difference: sku?.difference.join(' ') ?? '' },
      priceTotal: sku?.price ?? '58.00',
      order: { pet_num: 2 },
      createtime_text: dayFromNow(-31),
      expirationtime_text: dayFromNow(1064),
      successfailure: 0,
    },
  ]
})

const ownedBy = <Card extends { user_id: number }>(cards: Card[], user?: { id: number }) =>
  cards.filter(({ user_id }) => user_id === user?.id)

export const counters: Count = (user) => ({
  dynamic: {
    timecard: ownedBy(countCards(), user).reduce((visits, { num }) => visits + num, 0),
    stayService: ownedBy(serviceCredits(), user).filter(({ successfailure }) => successfailure === 0).length,
  },
})

export const routes: Routes = {
  'GET /v1/rededa.user.usercard/getYearCard': ({ visitor }) =>
    ownedBy(annualCards(), visitor)[0] ?? new Said('您还没有开通年卡'),
  'GET /v1/rededa/kejcrmuser/getusercard': ({ visitor, input }) => ({
    data: input.number('type') === 1 ? ownedBy(countCards(), visitor) : ownedBy(annualCards(), visitor),
  }),
  'GET /v1/rededa/kejcrmuser/getUserCardInfo': ({ user }): { yearcard: AnnualCardSummary } => ({
    yearcard: { content: ownedBy(annualCards(), user).map(({ urgentnum, refundnum }) => ({ urgentnum, refundnum })) },
  }),
  'GET /v1/rededa.store.order.kejcrmorderrefundtemp/stayServiceList': ({ user }) => ownedBy(serviceCredits(), user),
}
