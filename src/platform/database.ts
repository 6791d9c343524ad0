import { clear, createStore, del, set, values } from 'idb-keyval'

const store = createStore('vururada', 'ofuser')

/** Records of the user's that hold files, or are too many for `storage`. They go with the session as well. */
export const recordsOfUser = {
  all: async <Record>() => values<Record>(store),
  keep: async (key: number, record: object) => set(key, record, store),
  remove: async (key: number) => del(key, store),
  clear: async () => clear(store),
}
