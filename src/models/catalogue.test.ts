/*
 * Checks how services are sorted into the subcategories of a category and how the ticker's texts
 * are built. The raw answer of the second test goes through `HomeIndexData.read` first, which
 * fills in the missing user and goods.
 */
import { expect, test } from 'vitest'
import { HomeIndexData, type ServiceGoodsRow } from '@/types/catalogue'
import { groupServices, hotCategory, tickerLines } from './catalogue'

const row = (id: number, category: number) => ({ id, category }) as ServiceGoodsRow
/**
 * Row 4 fits none of the subcategories below, so only the popular category, which takes every row
 * unfiltered, returns it.
 */
const rows = [row(1, 21), row(2, 22), row(3, 21), row(4, 99)]

test('services are grouped by subcategory, in the order of the response', () => {
  const cats = { id: 2, name: '喂养', childlist: [21, 22, 23].map((id) => ({ id, name: String(id) })) }
  const ids = groupServices(cats, rows).map(({ childlist }) => childlist.map(({ id }) => id))
  expect(ids).toEqual([[1, 3], [2], []])
  expect(groupServices(hotCategory, rows)[0]?.childlist).toEqual(rows)
})

test('the ticker shows orders first, even without a name or goods', () => {
  const answer = HomeIndexData.read({
    IndexOrderInfo: [
      { user: { nickname: '小满' }, goods: [{ title: '遛狗' }, { title: '喂猫' }] },
      { goods: [{ title: '洗澡' }] },
      { user: { nickname: '陈默' }, goods: null },
    ],
    notice: [{ desc: '节日安排' }],
  })
  expect(tickerLines(answer!)).toEqual(['小满下单了喂猫', '下单了洗澡', '陈默下单了', '节日安排'])
})
