import { createStore, del, set, values } from 'idb-keyval'

const store = createStore('vururada', 'ofuser')

/**
 * Records of users that hold files, or are too many for `storage`. They stay when the user logs out, and are there again
 * at the next login, so whoever reads them has to leave out those of other users.
 */
export const recordsOfUsers = {
  all: async <Record>() => values<Record>(store),
  keep: async (key: number, record: object) => set(key, record, store),
  remove: async (key: number) => del(key, store),
}
