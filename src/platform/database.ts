import { createStore, del, set, values } from 'idb-keyval'

const store = createStore('vururada', 'ofuser')

/**
 * Records of users that hold files, or are too many for `storage`. They stay when the user logs out, and are there again
 * at the next login: who reads them takes the user's own alone.
 */
export const recordsOfUsers = {
  all: async <Record>() => values<Record>(store),
  keep: async (key: number, record: object) => set(key, record, store),
  remove: async (key: number) => del(key, store),
}
