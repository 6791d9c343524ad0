import { byName, list, needed, number, orDefault, orEmpty, record, text, type Read, type Reader } from './reader'

/** Id of a record. Ids from the address of a page are texts. */
export type Id = number | string

/** The response of every server call. */
export interface ApiEnvelope<T = unknown> {
  /** 1 for success, 401 if the login token is no longer valid, anything else for a failure. */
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

/** Reads a page of a list. The page may have no rows, but must not be missing. */
export const pageOf = <Row>(row: Reader<Row>) =>
  orEmpty(record({ total: number, current_page: number, last_page: number, data: list(row) }))

export const paged = <Row>(row: Reader<Row>): Reader<PagedResult<Row>> => orDefault(pageOf(row))

/** What can be liked: a sitter's diary, a post on a home page, a review, or a comment on such a post. */
export const LikeKind = { Diary: 0, Dynamic: 1, Review: 2, DynamicComment: 3 } as const
export type LikeKind = (typeof LikeKind)[keyof typeof LikeKind]

/** The owner of a home page: another user, a sitter or the user. */
export const HomepageKind = { User: 0, Sitter: 1, Own: 2 } as const
export type HomepageKind = (typeof HomepageKind)[keyof typeof HomepageKind]

export interface Likeable {
  id: number
  /** Number of likes. */
  up: number
  /** 1 or true if the user likes it. Posts and their comments use `isUp`. */
  isDiaryUp?: number | boolean
  isUp?: number | boolean
}

/** Additional form fields of an upload. They are sent back unchanged, including empty ones. */
export const FormFields = byName<string>({
  read: (value) => (value === undefined || value === null ? undefined : String(value)),
  none: () => '',
})

/** The destination of a file upload. */
export const UploadTarget = record({
  uploadurl: needed(text),
  /** "local" for the platform's own storage. */
  storage: text,
  multipart: FormFields,
})
export interface UploadTarget extends Read<typeof UploadTarget> {}

export const UploadedFile = record({ url: text, fullurl: needed(text) })
export interface UploadedFile extends Read<typeof UploadedFile> {}
