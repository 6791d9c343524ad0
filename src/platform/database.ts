import { clear, createStore, del, set, values } from 'idb-keyval'

/** Records that hold files, or are too many for `storage`. The phone may refuse to keep them, as it may there. */
export function database<Record>(name: string) {
  const store = createStore(name, 'records')
  return {
    all: async () => values<Record>(store),
    keep: async (key: number, record: Record) => set(key, record, store),
    remove: async (key: number) => del(key, store),
    clear: async () => clear(store),
  }
}
