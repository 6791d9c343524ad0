import { createStore, del, set, values } from 'idb-keyval'

const store = createStore('vururada', 'ofuser')

/**
 * Stores user records that contain files or are too many for `storage`. They are kept after the logout for the user's
 * next login, so readers have to filter out the records of other users.
 */
export const recordsOfUsers = {
  all: async <Record>() => values<Record>(store),
  keep: async (key: number, record: object) => set(key, record, store),
  remove: async (key: number) => del(key, store),
}
