const USER_KEYS = 'userKeys'

/** The phone's key-value storage. Values keep their type; what cannot be read counts as absent. */
export const storage = {
  get<T>(key: string): T | undefined {
    try {
      const text = localStorage.getItem(key)
      return text === null ? undefined : (JSON.parse(text) as T)
    } catch {
      return undefined
    }
  },
  set(key: string, value: unknown) {
    try {
      localStorage.setItem(key, JSON.stringify(value))
    } catch (error) {
      // A full or forbidden storage costs the copy, not the action that made it.
      console.warn(`${key} was not stored`, error)
    }
  },
  remove(...keys: string[]) {
    for (const key of keys) localStorage.removeItem(key)
  },
  keys: (start: string) => Object.keys(localStorage).filter((key) => key.startsWith(start)),
  /** The same as `set`, for what has to go with the user's session, whoever has written it and when. */
  setOfUser(key: string, value: unknown) {
    const keys = storage.get<string[]>(USER_KEYS) ?? []
    if (!keys.includes(key)) storage.set(USER_KEYS, [...keys, key])
    storage.set(key, value)
  },
  removeOfUser() {
    storage.remove(...(storage.get<string[]>(USER_KEYS) ?? []), USER_KEYS)
  },
  /** How many bytes these values take. */
  size: (...keys: string[]) => new Blob(keys.map((key) => localStorage.getItem(key) ?? '')).size,
}

/** Calls back when another window of the same browser changes this key. */
export function watchStorage(key: string, changed: () => void) {
  addEventListener('storage', (event) => {
    if (event.key === key || event.key === null) changed()
  })
}
