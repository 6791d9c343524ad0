// @vitest-environment node
import { expect, it } from 'vitest'
import type { TransportHallOrder } from '../../src/types/transport'
import { send } from '../test-world'

/** The id of 林小满's request, from her home to 成都. */
const OWN = 201

/**
 * The high limit is meant to get the requests on one page, as the tests search and add up these
 * rows.
 */
const hall = async (): Promise<TransportHallOrder[]> =>
  (await send('GET', 'v2/rededa.tow.toworder/getAllOrderList', { cityid: 1, limit: 100 })).data.data

it('shows requests without names and streets, and marks samples', async () => {
  const rows = await hall()
  // Checks fake as well as the id, so that a sample with the same id can't be taken for the real
  // request.
  expect(rows.find(({ id, fake }) => id === OWN && !fake)).toMatchObject({
    startpoint: { fulladdress: '上海市徐汇区' },
    endpoint: { fulladdress: '四川省成都市武侯区' },
  })
  // Searches the whole answer as text, so a name, street or full phone number is found in
  // whichever field it appears.
  expect(JSON.stringify(rows)).not.toMatch(/林小满|天平路|138\d{8}/)
  expect(rows.filter(({ fake }) => fake).length).toBeGreaterThan(0)

  // The empty last argument asks as a guest.
  const { data } = await send('POST', 'v2/rededa.tow.toworder/towTodayOrder', { cityid: 1 }, '')
  expect(data[0].user.nickname).toMatch(/^.\*\*$/u)
})

it('calculates the average price from real offers only, and returns none where no carrier goes', async () => {
  const price = async (province: string, city: string) => {
    const place = { name: '林小满', mobile: '13800138000', province, city, address: '人民路1号' }
    const { data } = await send('POST', 'v1/vururada/address/address', { data: place, type: 'add' })
    const route = { spoint: 1, epoint: data.id }
    return (await send('POST', 'v1/rededa/pet/orderoffer/calculateFreightCost', route)).data
  }
  // The expected number comes from the hall itself: two real requests with 3 and 2 offers must
  // give 5, and samples don't count.
  const toSichuan = (await hall()).filter(({ endpoint, fake }) => !fake && endpoint.fulladdress.startsWith('四川省'))
  const offerNum = toSichuan.reduce((sum, { orderOfferNum }) => sum + orderOfferNum, 0)
  const { freight, ...known } = await price('四川省', '成都市')
  // Freight is taken out first, so this also proves that the answer has no further fields.
  expect(known).toEqual({ offerNum })
  expect(Number(freight)).toBeGreaterThan(100)
  expect(await price('西藏自治区', '拉萨市')).toMatchObject({ offerNum: 0 })
})
