import { needed, number, optional, record, text, type Read, type Reader } from './reader'

/** 0 a city search, 1 a service search. */
export type SearchType = 0 | 1

export const SearchHistoryItem = record({
  /** Missing for entries that only the phone keeps. */
  id: optional(number),
  title: needed(text),
  platform: number,
  type: number as Reader<SearchType>,
})
export interface SearchHistoryItem extends Read<typeof SearchHistoryItem> {}
