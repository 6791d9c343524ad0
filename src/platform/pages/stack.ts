import { computed, nextTick, shallowReactive, shallowRef, type ShallowRef } from 'vue'
import type { Given } from '@/types/given'
import { parseQuery, type PageQuery } from './address'
import { leaveApp, returnToTop, startHistory, syncHistory, type SavedPage } from './history'
import { clearPageState, restorePageState, savePageState, savePageValues } from './page-state'
import { closeTopOverlay } from './overlays'
import { windowDefaults, type PageWindow, type WindowSettings } from './window'

/** The stack of open pages. The browser's history follows it. */

export interface OpenPage {
  id: string
  /** The path as in the page table, without a leading slash. */
  path: string
  /** The address at which the page was opened, with its query. */
  url: string
  query: PageQuery
  /** Records from the page that opened this one. They aren't in the address, so that no link can contain them. */
  given: Given
  /** The window settings. Only the page itself changes them while it is open. */
  window: PageWindow
  /** Whether the page is mounted. It is unmounted by a reload, and when many pages are open above it. */
  state: ShallowRef<'unmounted' | 'mounting' | 'mounted'>
  /** The values from when the page was last mounted, and the functions that return the current ones. */
  savedValues: Record<string, unknown>
  valueGetters: Map<string, () => unknown>
  /** The functions and values that the page provides to others with `defineExpose`. */
  exposed?: object
  /** Called before the page closes. A page with unsaved input asks the user, and resolves to whether it may close. */
  leave?: () => Promise<boolean> | undefined
  /** Whether the page has unsaved input. */
  isEdited?: () => boolean
}

let table: ReadonlyMap<string, WindowSettings> = new Map()
let hasPageTable = false
let entryPage = ''

export const stack = shallowRef<OpenPage[]>([])
export const topPage = computed(() => stack.value.at(-1))
/** The direction of the last change, for the page animation. */
export const direction = shallowRef<'forward' | 'back' | 'none'>('none')

const isEntry = (path: string) => path === entryPage

/** Returns the path and the query of an address in this app. A relative address starts from the top page. */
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
  // Whether the page has a system bar is only known from the page table, which is loaded along with the page.
  const settings = table.get(path) ?? (hasPageTable ? undefined : { navigationStyle: 'custom' })
  if (!settings) {
    console.warn(`No page at ${url}`)
    return undefined
  }
  return {
    id,
    path,
    url: `/${path}${search}`,
    query: parseQuery(search),
    // A copy stays the same when the page below changes its records, and the browser can store it.
    given: JSON.parse(JSON.stringify(given)) as Given,
    window: shallowReactive({ ...windowDefaults, ...settings }),
    state: shallowRef('unmounted'),
    savedValues: {},
    valueGetters: new Map(),
  }
}

/** Pages whose step is finished. They close without a question, and no key leads back to them. */
const finishedPages = new WeakSet<OpenPage>()

function setStack(wantedPages: OpenPage[], newDirection: typeof direction.value) {
  const pages = wantedPages.filter((page) => page === wantedPages.at(-1) || !finishedPages.has(page))
  const closingPages = stack.value.filter((page) => !pages.includes(page))
  for (const page of closingPages.toReversed()) {
    const answer = finishedPages.has(page) ? undefined : page.leave?.()
    if (!answer) continue
    void answer.then((mayClose) => {
      // The page may have closed in the meantime.
      if (!stack.value.includes(page)) return
      if (mayClose) setStack(wantedPages, newDirection)
      else backTo(page)
    })
    // The browser may already be at the entry of another page.
    return syncHistory()
  }
  direction.value = newDirection
  stack.value = pages
  syncHistory(closingPages.some((page) => finishedPages.has(page)))
  if (closingPages.length) savePageState()
}

function backTo(page: OpenPage) {
  if (page !== topPage.value) setStack(stack.value.slice(0, stack.value.indexOf(page) + 1), 'back')
}

let isRestarting = false

/** Handles the browser's back and forward keys. */
function onHistoryMove(saved: SavedPage[]) {
  // The key has cancelled the reload of `restart`.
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
 * Opens a page on top. The address may come from anywhere; data that only this app can know is passed as `given`.
 * Returns false if the page table has no such page. A double tap opens only one page.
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

/** Replaces the whole stack with one page. */
export function relaunch(url: string, given?: Given): boolean {
  const page = createPage(url, given)
  if (page) setStack([page], 'none')
  return page !== undefined
}

/** Replaces the whole stack with a page that was open, and restores its state. */
export function relaunchRestored(url: string, formerPage: OpenPage): boolean {
  const page = createPage(url)
  if (!page) return false
  if (formerPage.path === page.path) {
    savePageValues(formerPage)
    Object.assign(page, { given: formerPage.given, savedValues: { ...formerPage.savedValues } })
  }
  setStack([page], 'none')
  return true
}

/** Goes back. Below the first page is the entry page; the entry page itself stays open. */
export function back(pages = 1) {
  const steps = Math.min(pages, stack.value.length - 1)
  if (steps > 0) {
    setStack(stack.value.slice(0, -steps), 'back')
  } else if (topPage.value && !isEntry(topPage.value.path)) {
    relaunch(`/${entryPage}`)
  }
}

/** Handles the back arrow of a page: closes the newest overlay, or else the page. */
export const stepBack = () => closeTopOverlay() || back()

/** Rebuilds the open pages after a login or logout, because they may show something else to the new user. */
export function rebuildPages() {
  clearPageState()
  // The new user isn't asked about unsaved input of the last one.
  stack.value.forEach((page) => finishedPages.add(page))
  const hasNoGivenData = ({ given }: OpenPage) => !Object.keys(given).length
  // The query of the entry page belongs to the last user.
  const pages = stack.value
    .filter(hasNoGivenData)
    .flatMap(({ path, url }) => createPage(isEntry(path) ? '/' : url) ?? [])
  if (pages.length) setStack(pages, 'none')
  else relaunch('/')
}

/**
 * Closes all pages of a finished process, such as a password reset, so that no key leads back to them. `starts` are the
 * beginnings of their paths. The top page stays until the user or the app leaves it.
 */
export const finishFlow = (...starts: string[]) =>
  finishPages(stack.value.filter(({ path }) => starts.some((start) => path.startsWith(start))))

/** Closes finished pages, so that no key leads back to them. The top page stays until the user or the app leaves it. */
export function finishPages(pages: OpenPage[]) {
  pages.forEach((page) => finishedPages.add(page))
  setStack(stack.value, 'none')
}

export const canGoBack = (page: OpenPage) => stack.value.length > 1 || !isEntry(page.path)

export function setExposed(page: OpenPage, instance: object | null) {
  page.exposed = instance ?? undefined
}

/**
 * Returns a function that checks whether the current page is still on top. A late response must not lead the user away
 * from another page.
 */
export function trackTopPage(): () => boolean {
  const page = topPage.value
  return () => topPage.value === page
}

export const pageBelow = (page: OpenPage): OpenPage | undefined => stack.value[stack.value.indexOf(page) - 1]

/**
 * Returns what the page below the top one provides with `defineExpose`. Each part may be missing, because any page can
 * be below one that was opened by its address.
 */
export function prePage<T extends object>(): Partial<T> | undefined {
  return stack.value.at(-2)?.exposed as Partial<T> | undefined
}

/** Sets the page table, which the entry page doesn't need. Pages that are already open get their settings. */
export function setPageTable(pages: ReadonlyMap<string, WindowSettings>) {
  if (hasPageTable) return
  table = pages
  hasPageTable = true
  const knownPages = stack.value.filter(({ path }) => pages.has(path))
  for (const { path, window } of knownPages) {
    if (isEntry(path)) continue
    // A page that is already mounted may have set its own title.
    const { navigationBarTitleText: title } = window
    Object.assign(window, windowDefaults, pages.get(path))
    if (title !== windowDefaults.navigationBarTitleText) window.navigationBarTitleText = title
  }
  if (knownPages.length < stack.value.length) setStack(knownPages, 'back')
}

/** `owner` returns the id of the current user; 0 for a guest. */
export function startStack(entry: string, settings: WindowSettings, owner: () => number) {
  if (!hasPageTable) table = new Map([[entry, settings]])
  entryPage = entry
  const now = owner()
  const { pages: saved, owner: last = 0 } = startHistory(() => stack.value, owner, onHistoryMove)
  restore(saved)
  // The user may have logged out since, here or in another window.
  if (!restorePageState(() => stack.value, owner) || (last && last !== now)) rebuildPages()
  direction.value = 'none'
}

/** Reloads the app with the open pages. Unsaved input is kept, so the user isn't asked about it. */
export async function restart() {
  isRestarting = true
  savePageState()
  stack.value = []
  await nextTick()
  location.reload()
}

export function setBarColours(page: OpenPage, colours: { frontColor?: string; backgroundColor?: string }) {
  const { frontColor, backgroundColor } = colours
  if (frontColor) page.window.navigationBarTextStyle = /^#f{3,6}$/i.test(frontColor) ? 'white' : 'black'
  if (backgroundColor) page.window.navigationBarBackgroundColor = backgroundColor
}
