const USER_KEYS = 'userKeys'

/**
 * In-memory fallback for values that localStorage rejected. Without it, a blocked storage would prevent every login.
 */
const rejectedValues = new Map<string, string>()

/** If the user blocks site data, every access to the browser's storage throws an error. */
function browserStorage(name: 'localStorage' | 'sessionStorage'): Storage | undefined {
  try {
    return window[name]
  } catch {
    return undefined
  }
}

const textOf = (key: string) => rejectedValues.get(key) ?? browserStorage('localStorage')?.getItem(key) ?? undefined

/** Returns the keys of `setOfUser`. A corrupted list must not prevent the app's start. */
function userKeys() {
  const keys = storage.get(USER_KEYS)
  return Array.isArray(keys) ? (keys as string[]) : []
}

/** Key-value storage. Values keep their type. Corrupted values count as missing. */
export const storage = {
  get<T>(key: string): T | undefined {
    try {
      const text = textOf(key)
      return text === undefined ? undefined : (JSON.parse(text) as T)
    } catch {
      return undefined
    }
  },
  set(key: string, value: unknown) {
    const text = JSON.stringify(value)
    rejectedValues.delete(key)
    try {
      localStorage.setItem(key, text)
    } catch (error) {
      rejectedValues.set(key, text)
      console.warn(`${key} was not stored`, error)
    }
  },
  remove(...keys: string[]) {
    for (const key of keys) {
      rejectedValues.delete(key)
      browserStorage('localStorage')?.removeItem(key)
    }
  },
  keys: (start: string) =>
    [...rejectedValues.keys(), ...Object.keys(browserStorage('localStorage') ?? {})].filter((key) =>
      key.startsWith(start),
    ),
  /** Stores a value that is removed when the user's session ends. */
  setOfUser(key: string, value: unknown) {
    const keys = userKeys()
    if (!keys.includes(key)) storage.set(USER_KEYS, [...keys, key])
    storage.set(key, value)
  },
  removeOfUser() {
    storage.remove(...userKeys(), USER_KEYS)
  },
  /** Returns the total size of these values in bytes. */
  size: (...keys: string[]) => new Blob(keys.map((key) => textOf(key) ?? '')).size,
}

/** Storage for one browser tab. Its values survive a reload. */
export const tabStorage = {
  get<T>(key: string): T | undefined {
    try {
      return (JSON.parse(sessionStorage.getItem(key) ?? 'null') as T | null) ?? undefined
    } catch {
      return undefined
    }
  },
  set(key: string, value: unknown) {
    try {
      sessionStorage.setItem(key, JSON.stringify(value))
    } catch (error) {
      console.warn(`${key} was not kept`, error)
    }
  },
  remove: (key: string) => browserStorage('sessionStorage')?.removeItem(key),
}

/** Calls `changed` when another window of the browser changes this key. */
export function watchStorage(key: string, changed: () => void) {
  addEventListener('storage', (event) => {
    if (event.key === key || event.key === null) changed()
  })
}
