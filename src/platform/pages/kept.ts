import { watchAppLife } from '../app-life'
import { runStorage } from '../storage'
import type { OpenPage } from './stack'

/**
 * The state of the open pages, which survives a reload. It may contain a door code, so it is only stored for this
 * browser tab and only restored for the same user.
 */
interface KeptPages {
  /** The id of the user who opened the pages; 0 for a guest. */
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

/** Stores the state of all open pages. State from closed pages and saved forms is removed with it. */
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

/** Restores the state of the pages. Returns false if it belongs to another user, who has logged out. */
export function startKeeping(pages: typeof openPages, owner: typeof ownerNow): boolean {
  openPages = pages
  ownerNow = owner
  // Phones report when an app goes to the background, but not when they end it there.
  watchAppLife(() => {}, keepPages)
  // Other sites on the same host may have stored something else under this key.
  const kept = runStorage.get<Partial<KeptPages>>(KEY)
  if (kept?.owner && kept.owner !== owner()) return false
  for (const page of pages()) Object.assign(page.kept, kept?.values?.[page.id])
  return true
}
