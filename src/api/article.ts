/*
 * Loads the texts of the app: articles, notices, official texts, rules, news, service cases and
 * help. The reader decides what a missing text becomes: `optional` leaves the caller without a
 * value, while `orDefault` supplies a record. Some lists return the whole page record, for callers
 * that load further pages, and others unwrap its `data`.
 */
import { $api } from '@/common/request/request'
import {
  AdvertText,
  ArticleCategory,
  ArticleText,
  HelpRow,
  NewsRow,
  OfficialText,
  RuleText,
  ServiceCase,
} from '@/types/article'
import { paged, type Id } from '@/types/common'
import { list, optional, orDefault, orEmpty, record } from '@/types/reader'
import { AccountApiPaths } from './paths'

/** Texts may be empty, so an empty response isn't a failure. */

export const getArticle = (id: Id) =>
  $api.get({ url: '/v1/vururada/article/details', reads: optional(ArticleText), data: { id } })

export const getSystemNotice = (id: Id) =>
  $api.get({ url: '/v1/rededa.notice/detail', reads: optional(ArticleText), data: { id } })

/**
 * The result may be missing, so check it before using its fields.
 */
export const getOfficialText = (id: Id) =>
  $api.get({ url: AccountApiPaths.official_category, reads: optional(OfficialText), data: { id } })

/** Returns several official texts in the order of `ids`. */
export const getOfficialTexts = (ids: Id[], loadingTip?: string) =>
  $api.get({
    url: AccountApiPaths.official_category_index,
    reads: list(OfficialText),
    data: { id: ids.join(',') },
    loadingTip,
  })

/**
 * Takes the ids as separate arguments and joins them: `getRules(3, 5)` sends "3,5". No page is
 * requested, so the result is just the rows of that one response.
 */
export const getRules = async (...ids: Id[]) =>
  (await $api.get({ url: '/v1/rededa/rule/list', reads: paged(RuleText), data: { ids: ids.join(',') } })).data

/**
 * Unlike `getArticle`, this gives a record with default values for an empty response, so its
 * fields can be read without a check.
 */
export const getAdvertText = (id: Id) =>
  $api.get({ url: '/v1/vururada/article/adDetails', reads: orDefault(AdvertText), data: { id } })

/**
 * This path ends in `getList` and is posted to, while `getHelpArticles` gets `getlist`. Keep the
 * spelling and the method of each.
 */
export const getNews = (page: number) =>
  $api.post({ url: '/v1/vururada/article/getList', reads: paged(NewsRow), data: { type: 'new', page } })

/**
 * Requests page 1 only, but returns the page record and not just its rows.
 */
export const getCases = () =>
  $api.get({ url: AccountApiPaths.caselistindex, reads: paged(ServiceCase), data: { language: 2, page: 1 } })

export const getCase = (id: Id) => $api.get({ url: AccountApiPaths.caselistdetail, reads: ServiceCase, data: { id } })

/** Returns the subcategories of a category. */
export const getArticleCategories = async (parent: number) =>
  (
    await $api.get({
      url: '/v1/vururada/category/index',
      reads: orEmpty(record({ rows: list(ArticleCategory) })),
      data: { type: 'article' },
    })
  ).rows.filter(({ pid }) => pid === parent)

/** Returns some frequently asked questions. */
export const getHotQuestions = async () =>
  (await $api.get({ url: '/v1/vururada/article/hotlist', reads: paged(HelpRow), data: { page: 1, limit: 6 } })).data

/**
 * The parameter names are also the names of the request fields, so renaming `category_id` or
 * `page` would change the request.
 */
export const getHelpArticles = (category_id: number, page: number) =>
  $api.get({ url: '/v1/vururada/article/getlist', reads: paged(HelpRow), data: { type: 'help', category_id, page } })
