// @vitest-environment node
import { expect, it } from 'vitest'
import { ArticleId, OfficialId, RuleId } from '../../src/models/article'
import { URGENT_FEE } from '../../src/models/booking'
import { readTexts } from '../base/texts'
import { HOLIDAY_FEE } from '../records/booking'
import { vuruRadaConfig } from '../records/config'
import { cities } from '../records/location'
import { PAYOUT_FEE } from '../records/wallet-withdrawal'
import { here, send } from '../test-world'

// Each row gives the path, the name of its id parameter and the ids that must have a text. A new
// id without a text fails here.
it.each([
  ['v1/vururada/article/details', 'id', ArticleId],
  ['v1/official/official_category/detail', 'id', OfficialId],
  ['v1/rededa/rule/list', 'ids', RuleId],
])('%s has every text that pages link to', async (path, name, texts) => {
  for (const id of Object.values<number>(texts)) {
    // The endpoints answer with an object or a list, partly nested under `data`. Wrapping and
    // flattening gives the first text in each case.
    const { data } = await send('GET', path, { [name]: id })
    expect([data.data ?? data].flat()[0]?.content, `text ${id}`).toBeTruthy()
  }
})

// Guards against changing a fee or limit in the code while the texts still state the old one.
it('states the same numbers in texts as in the settings', () => {
  const files = ['adverts', 'articles', 'assistant', 'help', 'news', 'notices', 'official', 'rules']
  const texts = files.flatMap((name) => readTexts(name).map(({ content }) => content)).join()
  // Repeated equal numbers count once. Two different numbers, or a phrase that no longer occurs,
  // make the comparison fail.
  const numbersIn = (words: RegExp) => [...new Set(Array.from(texts.matchAll(words), ([, number]) => Number(number)))]
  const { order, config } = here(vuruRadaConfig)
  expect(numbersIn(/每天加收 (\d+) 元/g)).toEqual([Number(HOLIDAY_FEE)])
  expect(numbersIn(/全国 (\d+) 座城市/g)).toEqual([cities.length])
  expect(numbersIn(/另收 (\d+) 元加急费/g)).toEqual([URGENT_FEE])
  expect(numbersIn(/(\d+) 小时(?:无人|没有伴宠师)接单/g)).toEqual([order.kejcrmorderrefund])
  expect(numbersIn(/(?:单笔最高|单次提现不超过) (\d+) 元/g)).toEqual([Number(config.withdrawmaxmoney)])
  // The constant is ten times the percentage, so a value of 6 would have to read 0.6% in the
  // texts.
  expect(numbersIn(/手续费 ([\d.]+)%/g)).toEqual([PAYOUT_FEE / 10])
})
