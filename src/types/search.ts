/** 0 a city search, 1 a service search. */
export type SearchType = 0 | 1

export interface SearchHistoryItem {
  /** Only on entries that the server keeps. */
  id?: number
  title: string
  platform: number
  type: SearchType
}
