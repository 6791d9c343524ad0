// @vitest-environment node
import { expect, it } from 'vitest'
import { ArticleId, OfficialId, RuleId } from '../../src/models/article'
import { send } from '../test-world'

it.each([
  ['v1/vururada/article/details', 'id', ArticleId],
  ['v1/official/official_category/detail', 'id', OfficialId],
  ['v1/rededa/rule/list', 'ids', RuleId],
])('%s has every text that pages lead to', async (path, name, texts) => {
  for (const id of Object.values<number>(texts)) {
    const { data } = await send('GET', path, { [name]: id })
    expect([data.data ?? data].flat()[0]?.content, `text ${id}`).toBeTruthy()
  }
})
