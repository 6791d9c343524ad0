import { needed, number, optional, record, text, type Read, type Reader } from './reader'

/** 0 for a search of cities, 1 for a search of services. */
export type SearchType = 0 | 1

export const SearchHistoryItem = record({
  /** Missing for entries that are only stored on the phone. */
  id: optional(number),
  title: needed(text),
  platform: number,
  type: number as Reader<SearchType>,
})
export interface SearchHistoryItem extends Read<typeof SearchHistoryItem> {}
