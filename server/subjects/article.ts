/*
 * Serves the texts of the app, from help questions and notices to rules, adverts and example
 * cases. Most texts are read once, when the module loads, and the handlers pick from them by id,
 * filter or page without changing them. News comes from the records on each request instead, and
 * opening a news item raises its view count. Some titles and contents carry a second value, such
 * as a category or a city, which is split off before an answer is sent.
 */
import { ArticleParent } from '../../src/models/article'
import type { ArticleCategory, OfficialText, ServiceCase } from '../../src/types/article'
import { paged, pageOf, refuse } from '../base/call'
import { findText, readTexts, type Text } from '../base/texts'
import { dayFromNow } from '../base/time'
import { news } from '../records/article'
import type { Routes } from '../records/call'

const articles = readTexts('articles')
const notices = readTexts('notices')
const officialTexts = readTexts('official')
const rules = readTexts('rules')
const adverts = readTexts('adverts')

/**
 * The names work as keys: a help text finds its category by the exact name in its title. Renaming
 * one here without changing the titles leaves those questions without a category.
 */
const categories: ArticleCategory[] = [
  { id: 2, pid: ArticleParent.Help, name: '预约服务' },
  { id: 3, pid: ArticleParent.Help, name: '支付退款' },
  { id: 4, pid: ArticleParent.Help, name: '入户安全' },
  { id: 5, pid: ArticleParent.Help, name: '账号与优惠' },
  { id: 111, pid: ArticleParent.Fraud, name: '私下交易' },
  { id: 112, pid: ArticleParent.Fraud, name: '冒充客服' },
  { id: 113, pid: ArticleParent.Fraud, name: '虚假信息' },
]

/** Titles begin with the name of their category: "预约服务｜标题". */
const help = readTexts('help').map(({ title: heading, ...text }) => {
  // A heading without the bar is taken as a name as a whole, and the title becomes empty. An
  // unknown name leaves category undefined, so no category lists the question, though it can still
  // be opened by its id.
  const [name, title = ''] = heading.split('｜')
  return { ...text, title, category: categories.find((category) => category.name === name)?.id }
})

/** Ids of the questions that users ask most. */
const hotQuestions = [201, 203, 211, 212, 221, 222]

/** Returns the content of an article. For news, this counts as a view. */
function article(id: number): { content: string } {
  // News is searched first, so a news item wins over an article or help text with the same id.
  const foundArticle = news().find(({ row }) => row.id === id)
  if (!foundArticle) return { content: findText([...articles, ...help], id).content }
  foundArticle.row.views++
  return { content: foundArticle.content }
}

/** A text may begin with a short version of itself, which ends at an `<hr>`. */
const officialText = ({ title, content }: Text): OfficialText => {
  // Without a separator, the whole content is the short version and e_content stays empty.
  const [short = '', long = ''] = content.split('<hr>')
  return { name: title, content: short, e_content: long }
}

/** Titles begin with the city of the case: "上海｜标题". */
const cases = readTexts('cases').map(({ id, title, content }) => {
  const [city = '', heading = ''] = title.split('｜')
  // Takes the first image whose src directly follows the tag name, or an empty text.
  const image = /<img src="([^"]+)"/.exec(content)?.[1] ?? ''
  return { id, title: heading, source: `来自 Tovimo ${city}站`, image, content }
})

/**
 * The dates are worked out at each request and so move along with today. They assume ids that
 * count up from 1: of 5 cases, case 5 is dated today and case 4 is 23 days old.
 */
const serviceCase = ({ image, ...text }: (typeof cases)[number], origin: string): ServiceCase => ({
  ...text,
  image: `${origin}/cdn${image}`,
  updatetime: dayFromNow((text.id - cases.length) * 23),
})

/** Ids of the adverts that have a page on the web. */
const advertsWithWebPage = new Set([2])

/**
 * Paths in the content that start at the root get the prefix /cdn, so /a.png is loaded from
 * /cdn/a.png.
 */
const webPage = ({ title, content }: Text) =>
  new Response(
    `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
    <title>${title}</title><style>body{margin:0;padding:20px;font:16px/1.8 sans-serif;color:#26221f;background:#eef9fb}
    h1{font-size:22px}img{display:block;width:100%;border-radius:12px}</style>
    <h1>${title}</h1>${content.replaceAll('src="/', 'src="/cdn/')}</html>`,
    { headers: { 'Content-Type': 'text/html; charset=utf-8' } },
  )

/**
 * Notices are reversed in a copy, because the shared array has to keep its order. The list of
 * cases sets content to undefined, which JSON leaves out, so the full text comes with the detail
 * route.
 */
export const routes: Routes = {
  'GET /v1/vururada/article/details': ({ input }) => article(input.number('id')),
  'GET /v1/rededa.notice/index': ({ input }) =>
    paged(
      notices.toReversed().map(({ title }) => ({ desc: title })),
      input,
    ),
  'GET /v1/rededa.notice/detail': ({ input }) => ({ content: findText(notices, input.number('id')).content }),
  'GET /v1/official/official_category/detail': ({ input }) => officialText(findText(officialTexts, input.number('id'))),
  'GET /v1/official/official_category/index': ({ input }) =>
    input.list('id').map((id) => officialText(findText(officialTexts, Number(id)))),
  'GET /v1/official/official_list_case_show/index': ({ input, origin }) =>
    pageOf(cases, input, (row) => ({ ...serviceCase(row, origin), content: undefined })),
  'GET /v1/official/official_list_case_show/detail': ({ input, origin }) =>
    serviceCase(findText(cases, input.number('id')), origin),
  'GET /v1/rededa/rule/list': ({ input }) => ({
    data: input.list('ids').flatMap((id) => {
      // Unknown ids and empty rules are skipped, so the answer can be shorter than the list of
      // ids.
      const { content } = rules.find((rule) => rule.id === Number(id)) ?? {}
      return content ? { content } : []
    }),
  }),
  'GET /v1/vururada/article/adDetails': ({ input, origin }) => {
    const { id, title, content } = findText(adverts, input.number('id'))
    return { title, content, url: advertsWithWebPage.has(id) ? `${origin}/api/campaign?id=${id}` : '' }
  },
  'GET /campaign': ({ input }) => webPage(findText(adverts, input.number('id'))),
  'GET /v1/vururada/category/index': () => ({ rows: categories }),
  'GET /v1/vururada/article/hotlist': ({ input }) =>
    paged(
      hotQuestions.map((id) => findText(help, id)).map(({ id, title }) => ({ id, title, keywords: title })),
      input,
    ),
  'GET /v1/vururada/article/getlist': ({ input }) =>
    paged(
      help.filter(({ category }) => category === input.number('category_id')).map(({ id, title }) => ({ id, title })),
      input,
    ),
  'POST /v1/vururada/article/getList': ({ input }) => {
    if (input.text('type') !== 'new') refuse('没有这个栏目')
    return paged(
      news().map(({ row }) => row),
      input,
    )
  },
}
