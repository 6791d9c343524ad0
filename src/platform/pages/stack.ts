import { computed, nextTick, shallowReactive, shallowRef, type ShallowRef } from 'vue'
import type { Given } from '@/types/given'
import { parseQuery, type PageQuery } from './address'
import { followStack, leaveApp, returnToTop, startHistory, type SavedPage } from './history'
import { forgetPages, keepPages, keepValues, startKeeping } from './kept'
import { closeTopOverlay } from './overlays'
import { windowDefaults, type PageWindow, type WindowSettings } from './window'

/** The stack of open pages. The one in memory is the truth; the browser's history follows it. */

export interface OpenPage {
  id: string
  /** Path as the page table names it, without a leading slash. */
  path: string
  /** The address it was opened at, with its query. */
  url: string
  query: PageQuery
  /** Records that the opening page has handed over. They don't stand in the address, so that no link can name them. */
  given: Given
  /** The window settings, which only the page itself changes while it is open. */
  window: PageWindow
  /** Whether the page is built. A reload takes that away, and so do many pages above it. */
  state: ShallowRef<'gone' | 'coming' | 'there'>
  /** The values that the page held when it was last built, and the functions that read the present ones. */
  kept: Record<string, unknown>
  keepers: Map<string, () => unknown>
  /** The functions and values that the page offers others with `defineExpose`. */
  exposed?: object
  /** Asked before the page closes. A page that holds what would be lost asks the user, and answers whether it may. */
  leave?: () => Promise<boolean> | undefined
  /** Whether it holds what the user has typed and not saved. */
  isEdited?: () => boolean
}

let table: ReadonlyMap<string, WindowSettings> = new Map()
let isWhole = false
let entryPage = ''

export const stack = shallowRef<OpenPage[]>([])
export const topPage = computed(() => stack.value.at(-1))
/** How the last change moved, for the page animation. */
export const direction = shallowRef<'forward' | 'back' | 'none'>('none')

const isEntry = (path: string) => path === entryPage

/** Path and query of an address of this app. A relative one starts from the page on top. */
function resolve(url: string) {
  try {
    const { origin, pathname, search } = new URL(url, `${location.origin}/${topPage.value?.path ?? ''}`)
    const path = decodeURIComponent(pathname).replace(/^\/|\/$/g, '')
    return { path: origin === location.origin ? path || entryPage : '', search }
  } catch {
    return { path: '', search: '' }
  }
}

function createPage(
  url: string,
  given: Given = {},
  id = Math.random().toString(36).slice(2, 10),
): OpenPage | undefined {
  const { path, search } = resolve(url)
  // Whether the page has a bar is only known from the page table, which comes with the page itself.
  const settings = table.get(path) ?? (isWhole ? undefined : { navigationStyle: 'custom' })
  if (!settings) {
    console.warn(`No page at ${url}`)
    return undefined
  }
  return {
    id,
    path,
    url: `/${path}${search}`,
    query: parseQuery(search),
    // A copy doesn't change with the records of the page below, and the browser can store it.
    given: JSON.parse(JSON.stringify(given)) as Given,
    window: shallowReactive({ ...windowDefaults, ...settings }),
    state: shallowRef('gone'),
    kept: {},
    keepers: new Map(),
  }
}

/** Pages whose step is done: they close without a question, and no key leads back to them. */
const finishedPages = new WeakSet<OpenPage>()

function setStack(wantedPages: OpenPage[], newDirection: typeof direction.value) {
  const pages = wantedPages.filter((page) => page === wantedPages.at(-1) || !finishedPages.has(page))
  const closingPages = stack.value.filter((page) => !pages.includes(page))
  for (const page of closingPages.toReversed()) {
    const answer = finishedPages.has(page) ? undefined : page.leave?.()
    if (!answer) continue
    void answer.then((mayClose) => {
      // The page may have closed by itself meanwhile.
      if (!stack.value.includes(page)) return
      if (mayClose) setStack(wantedPages, newDirection)
      else backTo(page)
    })
    // The browser may already show the entry of the other page.
    return followStack()
  }
  direction.value = newDirection
  stack.value = pages
  followStack(closingPages.some((page) => finishedPages.has(page)))
  if (closingPages.length) keepPages()
}

function backTo(page: OpenPage) {
  if (page !== topPage.value) setStack(stack.value.slice(0, stack.value.indexOf(page) + 1), 'back')
}

let isRestarting = false

/** The user has gone to another entry of the browser's history. */
function onTravel(saved: SavedPage[]) {
  // A step through the history has stopped the reload that was about to come.
  if (isRestarting) return location.reload()
  if (closeTopOverlay()) return returnToTop()
  if (saved.length) return restore(saved)
  if (topPage.value && !isEntry(topPage.value.path)) {
    returnToTop()
    relaunch(`/${entryPage}`)
  } else {
    leaveApp()
  }
}

function restore(saved: SavedPage[]) {
  const pages = saved.flatMap(({ id, url, given }) => {
    const page = stack.value.find((open) => open.id === id) ?? createPage(url, given, id || undefined)
    return page ? [page] : []
  })
  if (!pages.length) return relaunch(`/${entryPage}`)
  setStack(pages, pages.length < stack.value.length ? 'back' : 'forward')
}

/* ---- navigation ---- */

let lastOpened = { url: '', at: 0 }

/**
 * Opens a page on top. The address names what it is about, and may come from anywhere; what only this app can know is
 * `given`. A path that the table lacks opens nothing, and a double tap opens one page.
 */
export function open(url: string, given?: Given): boolean {
  const page = createPage(url, given)
  if (!page) return false
  if (page.url === lastOpened.url && page.url === topPage.value?.url && Date.now() - lastOpened.at < 500) return true
  lastOpened = { url: page.url, at: Date.now() }
  setStack([...stack.value, page], 'forward')
  return true
}

/** Replaces the top page. */
export function redirect(url: string, given?: Given): boolean {
  const page = createPage(url, given)
  if (!page) return false
  setStack([...stack.value.slice(0, -1), page], 'none')
  return true
}

/** Replaces the whole stack by one page. */
export function relaunch(url: string, given?: Given): boolean {
  const page = createPage(url, given)
  if (page) setStack([page], 'none')
  return page !== undefined
}

/** Replaces the whole stack by a page that was open, and gives it back what it held. */
export function relaunchAnew(url: string, formerPage: OpenPage): boolean {
  const page = createPage(url)
  if (!page) return false
  if (formerPage.path === page.path) {
    keepValues(formerPage)
    Object.assign(page, { given: formerPage.given, kept: { ...formerPage.kept } })
  }
  setStack([page], 'none')
  return true
}

/** Goes back; below the first page lies the entry page, and below that one nothing. */
export function back(pages = 1) {
  const steps = Math.min(pages, stack.value.length - 1)
  if (steps > 0) {
    setStack(stack.value.slice(0, -steps), 'back')
  } else if (topPage.value && !isEntry(topPage.value.path)) {
    relaunch(`/${entryPage}`)
  }
}

/** Does what the arrow of a page is for: closes an open overlay, or else the page. */
export const stepBack = () => closeTopOverlay() || back()

/** Builds the open pages anew once the user has changed, as they may show other things now. */
export function renew() {
  forgetPages()
  // Nobody is asked about what the last user has typed.
  stack.value.forEach((page) => finishedPages.add(page))
  const isNamed = ({ given }: OpenPage) => !Object.keys(given).length
  // The query of the entry page belongs to the last user, and is left out.
  const pages = stack.value.filter(isNamed).flatMap(({ path, url }) => createPage(isEntry(path) ? '/' : url) ?? [])
  if (pages.length) setStack(pages, 'none')
  else relaunch('/')
}

/**
 * Ends a road of forms, such as the one to a new password: no key leads back to its pages, which are named by how
 * their paths begin. The one on top stays until the user or the app goes on.
 */
export const finishRoad = (...starts: string[]) =>
  finishPages(stack.value.filter(({ path }) => starts.some((start) => path.startsWith(start))))

/** Closes these pages for good: no key leads back to them. The one on top stays until the user or the app goes on. */
export function finishPages(pages: OpenPage[]) {
  pages.forEach((page) => finishedPages.add(page))
  setStack(stack.value, 'none')
}

export const canGoBack = (page: OpenPage) => stack.value.length > 1 || !isEntry(page.path)

export function keepExposed(page: OpenPage, instance: object | null) {
  page.exposed = instance ?? undefined
}

/** Answers whether the page of now is still on top: what comes late must not lead the user away from another one. */
export function whileOnTop(): () => boolean {
  const page = topPage.value
  return () => topPage.value === page
}

export const pageBelow = (page: OpenPage): OpenPage | undefined => stack.value[stack.value.indexOf(page) - 1]

/**
 * What the page below the top one gives with `defineExpose`; none when there is no such page. An address can be opened
 * from anywhere, so each part may be missing.
 */
export function prePage<T extends object>(): Partial<T> | undefined {
  return stack.value.at(-2)?.exposed as Partial<T> | undefined
}

/** Takes over the page table, which the entry page does without. Pages opened meanwhile get their settings. */
export function knowPages(pages: ReadonlyMap<string, WindowSettings>) {
  if (isWhole) return
  table = pages
  isWhole = true
  const knownPages = stack.value.filter(({ path }) => pages.has(path))
  for (const { path, window } of knownPages) {
    if (isEntry(path)) continue
    // A page that is built already may have set its own title.
    const { navigationBarTitleText: title } = window
    Object.assign(window, windowDefaults, pages.get(path))
    if (title !== windowDefaults.navigationBarTitleText) window.navigationBarTitleText = title
  }
  if (knownPages.length < stack.value.length) setStack(knownPages, 'back')
}

/** `owner` is the user whose pages are open; 0 for a guest. */
export function startStack(entry: string, settings: WindowSettings, owner: () => number) {
  if (!isWhole) table = new Map([[entry, settings]])
  entryPage = entry
  const now = owner()
  const { pages: saved, owner: last = 0 } = startHistory(() => stack.value, owner, onTravel)
  restore(saved)
  // The user may have left meanwhile, here or in another window.
  if (!startKeeping(() => stack.value, owner) || (last && last !== now)) renew()
  direction.value = 'none'
}

/** Starts the app anew with the pages that are open. Nobody is asked about what is typed there: it is kept. */
export async function restart() {
  isRestarting = true
  keepPages()
  stack.value = []
  await nextTick()
  location.reload()
}

export function setBarColours(page: OpenPage, colours: { frontColor?: string; backgroundColor?: string }) {
  const { frontColor, backgroundColor } = colours
  if (frontColor) page.window.navigationBarTextStyle = /^#f{3,6}$/i.test(frontColor) ? 'white' : 'black'
  if (backgroundColor) page.window.navigationBarBackgroundColor = backgroundColor
}
