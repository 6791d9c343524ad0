import { watchAppLife } from '../app-life'
import { runStorage } from '../storage'
import type { OpenPage } from './stack'

/**
 * What the open pages hold besides their addresses outlives a reload. It stays in the browser's tab, since it may be a
 * door code, and with the user who has opened the pages.
 */
interface KeptPages {
  /** Id of the user whose pages these are; 0 for a guest. */
  owner: number
  /** The values of each page, by its id. */
  values: Record<string, OpenPage['kept']>
}

const KEY = 'pages'

let openPages: () => readonly OpenPage[] = () => []
let ownerNow: () => number

const valuesOf = ({ kept, keepers }: OpenPage): OpenPage['kept'] => ({
  ...kept,
  ...Object.fromEntries([...keepers].map(([name, read]) => [name, read()])),
})

export const keepValues = (page: OpenPage) => Object.assign(page.kept, valuesOf(page))

/** Replaces what was stored before, so that a form that was saved or closed leaves nothing behind. */
export function keepPages() {
  const pages = openPages()
  if (!pages.length) return
  const kept: KeptPages = {
    owner: ownerNow(),
    values: Object.fromEntries(pages.map((page) => [page.id, valuesOf(page)])),
  }
  runStorage.set(KEY, kept)
}

export const forgetPages = () => runStorage.remove(KEY)

/** Gives the pages back what they held. Answers false if that belongs to another user, who has left. */
export function startKeeping(pages: typeof openPages, owner: typeof ownerNow): boolean {
  openPages = pages
  ownerNow = owner
  // A phone only says that the app goes to the back, and not when it ends there.
  watchAppLife(() => {}, keepPages)
  // Other pages of the same host may have stored something else under this key.
  const kept = runStorage.get<Partial<KeptPages>>(KEY)
  if (kept?.owner && kept.owner !== owner()) return false
  for (const page of pages()) Object.assign(page.kept, kept?.values?.[page.id])
  return true
}
