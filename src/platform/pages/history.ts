import type { Given } from '@/types/given'
import type { OpenPage } from './stack'

/**
 * The browser's history follows the stack of pages with one entry a page. Each entry carries the addresses
 * of its whole stack, so that a reload and the browser's own back and forward keys find their pages again.
 * Below the first page lies an entry without pages, so that the back key is heard there too.
 */

export interface SavedPage {
  id: string
  url: string
  given?: Given
}

interface Entry {
  pages: SavedPage[]
  /** Id of the user whose pages these are: 0 for a guest, none for a page that a link has opened. */
  owner?: number
  /** How many pages the lowest entry holds that was written without a touch; 0 when there is none up to here. */
  untouched?: number
  /** For an entry without pages: how many older entries of the app lie below it, at which no key should stop. */
  below?: number
}

/** Servers refuse longer addresses. */
const LONGEST_ADDRESS = 2000

const entryNow = () => history.state as Partial<Entry> | null
const savedPages = (entry = entryNow()) => entry?.pages ?? []

let steps = Promise.resolve()
let journey: { depth: number; arrive: () => void } | undefined

/** Runs the steps one after the other, since the browser takes its time to go to another entry. */
function queue(step: () => void | Promise<void>) {
  steps = steps.then(step).catch((error: unknown) => console.warn('The history was not written', error))
}

/** Goes to the entry that holds so many pages. */
function travel(depth: number): void | Promise<void> {
  const distance = depth - savedPages().length
  if (!distance) return
  return new Promise<void>((resolve) => {
    const arrive = () => {
      clearTimeout(late)
      journey = undefined
      resolve()
    }
    // A browser that refuses to travel must not hold up what is written next.
    const late = setTimeout(arrive, 1000)
    journey = { depth, arrive }
    history.go(distance)
  })
}

/** Writes an entry. An address that is too long is cut, and a reload finds the whole one in the entry. */
function write(how: 'pushState' | 'replaceState', pages: SavedPage[], isTouched = navigator.userActivation?.isActive) {
  const { url = '' } = pages.at(-1) ?? {}
  const untouched = entryNow()?.untouched || (how === 'pushState' && !isTouched ? pages.length : 0)
  const entry: Entry = { pages, owner: ownerNow(), untouched }
  history[how](entry, '', url.length > LONGEST_ADDRESS ? url.split('?')[0] : url)
}

let stack: () => readonly OpenPage[] = () => []
let ownerNow: () => number

/** How many of these pages, counted from the lowest, the browser's entry has as well. */
function sharedDepth(pages: SavedPage[]): number {
  const entry = savedPages()
  const other = pages.findIndex(({ id }, at) => id !== entry[at]?.id)
  return other < 0 ? pages.length : other
}

let forgetsClosed = false

/**
 * Brings the history in line with the stack, from whichever entry it is at. With `forgets` the forward key
 * doesn't find what was closed.
 */
export function followStack(forgets = false) {
  forgetsClosed ||= forgets
  queue(async () => {
    const pages = stack().map(({ id, url, given }) => ({ id, url, given }))
    // The lowest entry that differs from the stack, or the end of the shorter of both.
    let depth = Math.min(savedPages().length, pages.length, sharedDepth(pages) + 1)
    // Only a new entry removes those above it, and it is written from the one below.
    if (depth < savedPages().length && (forgetsClosed || depth > sharedDepth(pages))) depth--
    forgetsClosed = false
    await travel(depth)
    // The user may have gone elsewhere meanwhile: the stack follows, and the history after it.
    if (savedPages().length !== depth) return
    if (depth > sharedDepth(pages)) write('replaceState', pages.slice(0, depth))
    while (depth < pages.length) write('pushState', pages.slice(0, ++depth))
  })
}

/**
 * The back keys of Safari and Firefox pass over entries that were written or left without a touch, and would leave the
 * app from a page that a link has opened. So the next touch writes them again.
 */
function writeAgain() {
  if (!entryNow()?.untouched) return
  queue(async () => {
    const { pages = [], untouched } = entryNow() ?? {}
    if (!untouched) return
    if (untouched > 1) await travel(untouched - 1)
    // The entry below the first page has never been touched. This one has.
    else history.replaceState({ pages: [], below: pages.length } satisfies Entry, '')
    if (savedPages().length >= untouched) return
    for (let depth = untouched; depth <= pages.length; depth++) write('pushState', pages.slice(0, depth), true)
  })
}

/** Takes the browser back to the top page, after a back key that was meant for something else. */
export function returnToTop() {
  queue(() => travel(stack().length))
}

/** Goes back to where the user came from; without such a place the app stays. */
export function leaveApp() {
  const stay = setTimeout(returnToTop, 300)
  // The site of before may take longer to load.
  addEventListener('beforeunload', () => clearTimeout(stay), { once: true })
  history.go(-1 - (entryNow()?.below ?? 0))
}

/** Answers the pages from before a reload, or the one that the address names. */
export function startHistory(
  openPages: typeof stack,
  owner: typeof ownerNow,
  onTravel: (pages: SavedPage[]) => void,
): Entry {
  stack = openPages
  ownerNow = owner
  addEventListener('popstate', ({ state }: PopStateEvent) => {
    const pages = savedPages(state as Entry | null)
    const isOwn = journey?.depth === pages.length
    journey?.arrive()
    if (!isOwn) onTravel(pages)
  })
  // A browser that has kept the whole app shows it at the entry that was left.
  addEventListener('pageshow', returnToTop)
  // The entries are written before the page hears of the touch, and opens another one.
  for (const touch of ['click', 'keydown']) addEventListener(touch, writeAgain, { capture: true })
  if (savedPages().length) return history.state as Entry
  const askedPage = { id: '', url: location.pathname + location.search }
  history.replaceState({ pages: [] }, '', location.pathname)
  return { pages: [askedPage] }
}
