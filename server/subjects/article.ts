import type { OfficialText, ServiceCase } from '../../src/types/article'
import { timeFormat } from '../../src/common/time'
import { paged, refuse } from '../base/call'
import { findText, readTexts, type Text } from '../base/texts'
import { news } from '../records/article'
import type { Routes } from '../records/call'

const DAY = 86_400_000

const articles = readTexts('articles')
const notices = readTexts('notices')
const official = readTexts('official')
const rules = readTexts('rules')
const adverts = readTexts('adverts')

/** Whoever opens a news article counts as a view of it. */
function article(id: number): { content: string } {
  const found = news().find(({ row }) => row.id === id)
  if (!found) return { content: findText(articles, id).content }
  found.row.views++
  return { content: found.content }
}

/** Some texts have a short form, above a line, and a long one. */
const officialText = ({ title, content }: Text): OfficialText => {
  const [short = '', long] = content.split('<hr>')
  return { name: title, content: short, ...(long && { e_content: long }) }
}

/** A heading names where a case comes from: "上海｜标题". */
const cases = readTexts('cases').map(({ id, title, content }) => {
  const [city = '', heading = ''] = title.split('｜')
  const image = /<img src="([^"]+)"/.exec(content)?.[1] ?? ''
  return { id, title: heading, source: `来自 Tovimo ${city}站`, image, content }
})

const serviceCase = ({ image, ...text }: (typeof cases)[number], origin: string): ServiceCase => ({
  ...text,
  image: `${origin}/cdn${image}`,
  updatetime: timeFormat(Date.now() - (cases.length - text.id) * 23 * DAY),
})

/** Adverts that have a page on the web. */
const onTheWeb = new Set([2])

const webPage = ({ title, content }: Text) =>
  new Response(
    `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
    <title>${title}</title><style>body{margin:0;padding:20px;font:16px/1.8 sans-serif;color:#26221f;background:#eef9fb}
    h1{font-size:22px}img{display:block;width:100%;border-radius:12px}</style>
    <h1>${title}</h1>${content.replaceAll('src="/', 'src="/cdn/')}</html>`,
    { headers: { 'Content-Type': 'text/html; charset=utf-8' } },
  )

export const routes: Routes = {
  'GET /v1/vururada/article/details': ({ input }) => article(input.number('id')),
  'GET /v1/rededa.notice/index': ({ input }) =>
    paged(
      notices.toReversed().map(({ id, title }) => ({ id, desc: title })),
      input,
    ),
  'GET /v1/rededa.notice/detail': ({ input }) => findText(notices, input.number('id')),
  'GET /v1/official/official_category/detail': ({ input }) => officialText(findText(official, input.number('id'))),
  'GET /v1/official/official_category/index': ({ input }) =>
    input.list('id').map((id) => officialText(findText(official, Number(id)))),
  'GET /v1/official/official_list_case_show/index': ({ input, origin }) =>
    paged(
      cases.map((known) => serviceCase(known, origin)),
      input,
    ),
  'GET /v1/official/official_list_case_show/detail': ({ input, origin }) =>
    serviceCase(findText(cases, input.number('id')), origin),
  'GET /v1/rededa/rule/list': ({ input }) => ({
    data: input.list('ids').flatMap((id) => rules.filter((rule) => rule.id === Number(id))),
  }),
  'GET /v1/vururada/article/adDetails': ({ input, origin }) => {
    const { id, title, content } = findText(adverts, input.number('id'))
    return { title, content, url: onTheWeb.has(id) ? `${origin}/api/campaign?id=${id}` : '' }
  },
  'GET /campaign': ({ input }) => webPage(findText(adverts, input.number('id'))),
  'POST /v1/vururada/article/getList': ({ input }) => {
    if (input.text('type') !== 'new') refuse('没有这个栏目')
    return paged(
      news().map(({ row }) => row),
      input,
    )
  },
}
