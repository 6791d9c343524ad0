import type { Given } from '@/types/given'
import type { OpenPage } from './stack'

/**
 * Mirrors the stack of pages in the browser's history, with one entry per page. Each entry contains the addresses of
 * its whole stack, so that a reload and the browser's back and forward keys restore the pages. An entry without pages
 * lies below the first page, so that the app can handle the back key there, too.
 */

export interface SavedPage {
  id: string
  url: string
  given?: Given
}

interface Entry {
  pages: SavedPage[]
  /** The id of the user who opened the pages: 0 for a guest, missing for a page from a link. */
  owner?: number
  /**
   * The number of pages in the lowest entry that was written without a user gesture; 0 if there is none up to this
   * entry.
   */
  untouched?: number
  /** For an entry without pages: the number of older entries of the app below it, which the back key should skip. */
  below?: number
}

/** The maximum length of a URL, because servers reject longer ones. */
const LONGEST_ADDRESS = 2000

const currentEntry = () => history.state as Partial<Entry> | null
const savedPages = (entry = currentEntry()) => entry?.pages ?? []

let steps = Promise.resolve()
let pendingMove: { depth: number; arrive: () => void } | undefined

/** Runs the steps one after the other, because the browser changes entries asynchronously. */
function enqueue(step: () => void | Promise<void>) {
  steps = steps.then(step).catch((error: unknown) => console.warn('The history was not written', error))
}

/** Goes to the history entry with this number of pages. */
function goToDepth(depth: number): void | Promise<void> {
  const distance = depth - savedPages().length
  if (!distance) return
  return new Promise<void>((resolve) => {
    const arrive = () => {
      clearTimeout(timer)
      pendingMove = undefined
      resolve()
    }
    // If the browser doesn't change the entry, the next steps must still run.
    const timer = setTimeout(arrive, 1000)
    pendingMove = { depth, arrive }
    history.go(distance)
  })
}

/** Writes an entry. The URL of a page is cut if it is too long; a reload finds the complete one in the entry. */
function writeEntry(
  how: 'pushState' | 'replaceState',
  pages: SavedPage[],
  isTouched = navigator.userActivation?.isActive,
) {
  const { url = '' } = pages.at(-1) ?? {}
  const untouched = currentEntry()?.untouched || (how === 'pushState' && !isTouched ? pages.length : 0)
  const entry: Entry = { pages, owner: currentOwner(), untouched }
  history[how](entry, '', url.length > LONGEST_ADDRESS ? url.split('?')[0] : url)
}

let stack: () => readonly OpenPage[] = () => []
let currentOwner: () => number

/** Returns how many of these pages the browser's current entry has as well, counted from the bottom. */
function sharedDepth(pages: SavedPage[]): number {
  const entry = savedPages()
  const other = pages.findIndex(({ id }, at) => id !== entry[at]?.id)
  return other < 0 ? pages.length : other
}

let dropsClosed = false

/** Updates the history to match the stack. With `dropClosed`, the forward key can't reopen closed pages. */
export function syncHistory(dropClosed = false) {
  dropsClosed ||= dropClosed
  enqueue(async () => {
    const pages = stack().map(({ id, url, given }) => ({ id, url, given }))
    // The lowest entry that differs from the stack, or the end of the shorter one.
    let depth = Math.min(savedPages().length, pages.length, sharedDepth(pages) + 1)
    // Only pushing a new entry removes the entries above it, and that has to happen from the entry below.
    if (depth < savedPages().length && (dropsClosed || depth > sharedDepth(pages))) depth--
    dropsClosed = false
    await goToDepth(depth)
    // The user may have used the back key meanwhile. Then the stack changes first, and the history follows it.
    if (savedPages().length !== depth) return
    if (depth > sharedDepth(pages)) writeEntry('replaceState', pages.slice(0, depth))
    while (depth < pages.length) writeEntry('pushState', pages.slice(0, ++depth))
  })
}

/**
 * Writes entries again that were added or left without a user gesture. The back keys of Safari and Firefox skip such
 * entries, and would leave the app from a page that a link has opened.
 */
function rewriteEntries() {
  if (!currentEntry()?.untouched) return
  enqueue(async () => {
    const { pages = [], untouched } = currentEntry() ?? {}
    if (!untouched) return
    if (untouched > 1) await goToDepth(untouched - 1)
    // The browser would also skip the entry below the first page, so the current entry takes its place.
    else history.replaceState({ pages: [], below: pages.length } satisfies Entry, '')
    if (savedPages().length >= untouched) return
    for (let depth = untouched; depth <= pages.length; depth++) writeEntry('pushState', pages.slice(0, depth), true)
  })
}

/** Returns to the top page's entry after a back key that closed something else. */
export function returnToTop() {
  enqueue(() => goToDepth(stack().length))
}

/** Goes back to the site from which the user came. Without one, the app stays open. */
export function leaveApp() {
  const returnTimer = setTimeout(returnToTop, 300)
  // The previous site may take longer to load.
  addEventListener('beforeunload', () => clearTimeout(returnTimer), { once: true })
  history.go(-1 - (currentEntry()?.below ?? 0))
}

/** Returns the pages from before a reload, or the page that the URL names. */
export function startHistory(
  openPages: typeof stack,
  owner: typeof currentOwner,
  onHistoryMove: (pages: SavedPage[]) => void,
): Entry {
  stack = openPages
  currentOwner = owner
  addEventListener('popstate', ({ state }: PopStateEvent) => {
    const pages = savedPages(state as Entry | null)
    const isOwn = pendingMove?.depth === pages.length
    pendingMove?.arrive()
    if (!isOwn) onHistoryMove(pages)
  })
  // A browser that restores the app from its back/forward cache is still at the entry that was left.
  addEventListener('pageshow', returnToTop)
  // Runs before the page's own listeners, which may open another page.
  for (const touch of ['click', 'keydown']) addEventListener(touch, rewriteEntries, { capture: true })
  if (savedPages().length) return history.state as Entry
  const askedPage = { id: '', url: location.pathname + location.search }
  history.replaceState({ pages: [] }, '', location.pathname)
  return { pages: [askedPage] }
}
