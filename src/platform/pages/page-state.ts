import { watchAppLife } from '../app-life'
import { tabStorage } from '../storage'
import type { OpenPage } from './stack'

/**
 * The state of the open pages, which survives a reload. It may contain a door code, so it is only stored for this
 * browser tab and only restored for the same user.
 */
interface PageState {
  /** The id of the user who opened the pages; 0 for a guest. */
  owner: number
  /** The values of each page, by its id. */
  values: Record<string, OpenPage['savedValues']>
}

const KEY = 'pages'

let openPages: () => readonly OpenPage[] = () => []
let currentOwner: () => number

const valuesOf = ({ savedValues, valueGetters }: OpenPage): OpenPage['savedValues'] => ({
  ...savedValues,
  ...Object.fromEntries([...valueGetters].map(([name, read]) => [name, read()])),
})

export const savePageValues = (page: OpenPage) => Object.assign(page.savedValues, valuesOf(page))

/** Stores the state of all open pages. State from closed pages and saved forms is removed with it. */
export function savePageState() {
  const pages = openPages()
  if (!pages.length) return
  const state: PageState = {
    owner: currentOwner(),
    values: Object.fromEntries(pages.map((page) => [page.id, valuesOf(page)])),
  }
  tabStorage.set(KEY, state)
}

export const clearPageState = () => tabStorage.remove(KEY)

/** Restores the state of the pages. Returns false if it belongs to another user, who has logged out. */
export function restorePageState(pages: typeof openPages, owner: typeof currentOwner): boolean {
  openPages = pages
  currentOwner = owner
  // Phones report when an app goes to the background, but not when they end it there.
  watchAppLife(() => {}, savePageState)
  // Other sites on the same host may have stored something else under this key.
  const state = tabStorage.get<Partial<PageState>>(KEY)
  if (state?.owner && state.owner !== owner()) return false
  for (const page of pages()) Object.assign(page.savedValues, state?.values?.[page.id])
  return true
}
