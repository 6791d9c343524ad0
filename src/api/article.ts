import { $api } from '@/common/request/request'
import type {
  AdvertText,
  ArticleCategory,
  ArticleText,
  HelpRow,
  NewsRow,
  OfficialText,
  RuleText,
  ServiceCase,
} from '@/types/article'
import type { PagedResult } from '@/types/common'
import { AccountApiPaths } from './paths'

type Id = number | string

export const getArticle = (id: Id) =>
  $api.get<ArticleText>({ url: '/v1/vururada/article/details', shape: ['content'], data: { id } })

export const getSystemNotice = (id: Id) =>
  $api.get<ArticleText>({ url: '/v1/rededa.notice/detail', shape: ['content'], data: { id } })

export const getOfficialText = (id: Id) =>
  $api.get<OfficialText>({ url: AccountApiPaths.official_category, shape: ['content'], data: { id } })

/** Several official texts, in the order of their ids. */
export const getOfficialTexts = (ids: Id[], loadingTip?: string) =>
  $api.get<OfficialText[]>({
    url: AccountApiPaths.official_category_index,
    shape: 'list',
    data: { id: ids.join(',') },
    loadingTip,
  })

export const getRules = async (...ids: Id[]): Promise<RuleText[]> =>
  (await $api.get<{ data: RuleText[] }>({ url: '/v1/rededa/rule/list', shape: 'page', data: { ids: ids.join(',') } }))
    .data

export const getAdvertText = (id: Id) =>
  $api.get<AdvertText>({ url: '/v1/vururada/article/adDetails', shape: ['content'], data: { id } })

export const getNews = (page: number) =>
  $api.post<PagedResult<NewsRow>>({ url: '/v1/vururada/article/getList', data: { type: 'new', page } })

export const getCases = () =>
  $api.get<PagedResult<ServiceCase>>({
    url: AccountApiPaths.caselistindex,
    shape: 'page',
    data: { language: 2, page: 1 },
  })

export const getCase = (id: Id) =>
  $api.get<ServiceCase>({ url: AccountApiPaths.caselistdetail, shape: ['title', 'content'], data: { id } })

/** The categories below one of them. */
export const getArticleCategories = async (parent: number) =>
  (
    await $api.get<{ rows: ArticleCategory[] }>({
      url: '/v1/vururada/category/index',
      shape: ['rows[]'],
      data: { type: 'article' },
    })
  ).rows.filter(({ pid }) => pid === parent)

/** The few questions that are asked most. */
export const getHotQuestions = async () =>
  (
    await $api.get<PagedResult<HelpRow>>({
      url: '/v1/vururada/article/hotlist',
      shape: 'page',
      data: { page: 1, limit: 6 },
    })
  ).data

export const getHelpArticles = (category_id: number, page: number) =>
  $api.get<PagedResult<HelpRow>>({ url: '/v1/vururada/article/getlist', data: { type: 'help', category_id, page } })
