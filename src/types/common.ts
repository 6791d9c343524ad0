import { byName, list, needed, number, orEmpty, record, text, whole, type Read, type Reader } from './reader'

/** The answer of every server call. */
export interface ApiEnvelope<T = unknown> {
  /** 1 success, 401 the login token is no longer valid, anything else a failure. */
  code: number
  msg: string
  data: T
  success?: boolean
}

/** A page of a list. */
export interface PagedResult<Row> {
  total: number
  current_page: number
  last_page: number
  data: Row[]
}

/** A page of a list, which the server has to send. It may have no rows. */
export const pageOf = <Row>(row: Reader<Row>) =>
  orEmpty(record({ total: number, current_page: number, last_page: number, data: list(row) }))

export const paged = <Row>(row: Reader<Row>): Reader<PagedResult<Row>> => whole(pageOf(row))

/** What can be liked: a sitter's diary, a post on a home page, a review, or a comment on such a post. */
export const LikeKind = { Diary: 0, Dynamic: 1, Review: 2, DynamicComment: 3 } as const
export type LikeKind = (typeof LikeKind)[keyof typeof LikeKind]

/** Whose home page it is: that of another user, of a sitter, or the user's own. */
export const HomepageKind = { User: 0, Sitter: 1, Own: 2 } as const
export type HomepageKind = (typeof HomepageKind)[keyof typeof HomepageKind]

export interface Likeable {
  id: number
  /** Number of likes. */
  up: number
  /** 1 or true when the user is among them; in posts and their comments it is called `isUp`. */
  isDiaryUp?: number | boolean
  isUp?: number | boolean
}

/** The fields that an upload has beside its file. They go back as the server wrote them, empty ones too. */
export const FormFields = byName<string>({
  read: (value) => (value === undefined || value === null ? undefined : String(value)),
  none: () => '',
})

/** Where a file is to be sent. */
export const UploadTarget = record({
  uploadurl: needed(text),
  /** "local" for the platform's own storage. */
  storage: text,
  multipart: FormFields,
})
export interface UploadTarget extends Read<typeof UploadTarget> {}

export const UploadedFile = record({ url: text, fullurl: needed(text) })
export interface UploadedFile extends Read<typeof UploadedFile> {}
