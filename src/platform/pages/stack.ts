import { computed, shallowReactive, shallowRef } from 'vue'
import { parseQuery, type PageQuery } from './address'
import { closeTopOverlay } from './overlays'
import { windowDefaults, type PageWindow, type WindowSettings } from './window'

/**
 * The stack of open pages. The stack in memory is the truth; the browser's history follows it with
 * one entry a page. Each history entry carries the addresses of its whole stack, so that a reload
 * and the browser's own back and forward keys find their pages again.
 */
export interface OpenPage {
  id: string
  /** Path as the page table names it, without a leading slash. */
  path: string
  /** The address it was opened at, with its query. */
  url: string
  query: PageQuery
  /** Its window settings; only the page itself changes them while it is open. */
  window: PageWindow
  /** What the page gives others with `defineExpose`, while it lives. */
  exposed?: object
}

interface SavedPage {
  id: string
  url: string
}

let table: ReadonlyMap<string, WindowSettings> = new Map()
let entryPage = ''

export const stack = shallowRef<OpenPage[]>([])
export const topPage = computed(() => stack.value.at(-1))
/** How the last change moved, for the page animation. */
export const direction = shallowRef<'forward' | 'back' | 'none'>('none')

const isEntry = (path: string) => path === entryPage

function createPage(url: string, id = Math.random().toString(36).slice(2, 10)): OpenPage | undefined {
  const { pathname, search } = new URL(url, `${location.origin}/${topPage.value?.path ?? ''}`)
  const path = pathname.slice(1) || entryPage
  const settings = table.get(path)
  if (!settings) {
    console.warn(`No page at ${path}`)
    return undefined
  }
  return {
    id,
    path,
    url: `/${path}${search}`,
    query: parseQuery(search),
    window: shallowReactive({ ...windowDefaults, ...settings }),
  }
}

/* ---- the browser's history, written step after step behind the stack ---- */

let written = Promise.resolve()
let arrived: (() => void) | undefined

const snapshot = () => ({ pages: stack.value.map(({ id, url }): SavedPage => ({ id, url })) })

function write(step: () => void | Promise<void>) {
  written = written.then(step)
}

const travel = (steps: number) =>
  new Promise<void>((resolve) => {
    const done = () => {
      clearTimeout(late)
      arrived = undefined
      resolve()
    }
    // A browser that refuses to travel must not hold up what is written next.
    const late = setTimeout(done, 1000)
    arrived = done
    history.go(steps)
  })

function onPopState(event: PopStateEvent) {
  if (arrived) return arrived()
  if (closeTopOverlay()) return write(() => travel(1))
  const saved = savedPages(event.state)
  if (saved.length) show(saved)
  else leaveFirstPage()
}

const savedPages = (state: unknown) => (state as { pages?: SavedPage[] } | null)?.pages ?? []

/** Below the first page lies an empty entry, so that the back key is heard there too. */
function leaveFirstPage() {
  if (topPage.value && !isEntry(topPage.value.path)) {
    write(() => travel(1))
    relaunch(`/${entryPage}`)
  } else {
    history.back()
    // Where there is nothing to go back to, the app stays.
    setTimeout(() => write(() => travel(1)), 300)
  }
}

function show(saved: SavedPage[]) {
  const pages = saved.flatMap(({ id, url }) => {
    const page = stack.value.find((open) => open.id === id) ?? createPage(url, id || undefined)
    return page ? [page] : []
  })
  if (!pages.length) return relaunch(`/${entryPage}`)
  direction.value = pages.length < stack.value.length ? 'back' : 'forward'
  stack.value = pages
}

/* ---- navigation ---- */

let lastOpened = { url: '', at: 0 }

/** Opens a page on top. A path that the table lacks opens nothing, and a double tap opens one page. */
export function open(url: string): boolean {
  const page = createPage(url)
  if (!page) return false
  if (page.url === lastOpened.url && page.url === topPage.value?.url && Date.now() - lastOpened.at < 500) return true
  lastOpened = { url: page.url, at: Date.now() }
  direction.value = 'forward'
  stack.value = [...stack.value, page]
  const state = snapshot()
  write(() => history.pushState(state, '', page.url))
  return true
}

/** Replaces the top page. */
export function redirect(url: string): boolean {
  const page = createPage(url)
  if (!page) return false
  direction.value = 'none'
  stack.value = [...stack.value.slice(0, -1), page]
  const state = snapshot()
  write(() => history.replaceState(state, '', page.url))
  return true
}

/** Replaces the whole stack by one page. */
export function relaunch(url: string): boolean {
  const page = createPage(url)
  if (!page) return false
  const covered = stack.value.length - 1
  direction.value = 'none'
  stack.value = [page]
  const state = snapshot()
  write(async () => {
    if (covered > 0) await travel(-covered)
    history.replaceState(state, '', page.url)
  })
  return true
}

/** Goes back; below the first page lies the entry page, and below that one nothing. */
export function back(pages = 1) {
  const steps = Math.min(pages, stack.value.length - 1)
  if (steps > 0) {
    direction.value = 'back'
    stack.value = stack.value.slice(0, -steps)
    write(() => travel(-steps))
  } else if (topPage.value && !isEntry(topPage.value.path)) {
    relaunch(`/${entryPage}`)
  }
}

export const canGoBack = (page: OpenPage) => stack.value.length > 1 || !isEntry(page.path)

export function keepExposed(page: OpenPage, instance: object | null) {
  page.exposed = instance ?? undefined
}

/** What the page below the top one gives with `defineExpose`; none when there is no such page. */
export function prePage<T extends object>(): T | undefined {
  return stack.value.at(-2)?.exposed as T | undefined
}

export function startStack(pages: ReadonlyMap<string, WindowSettings>, entry: string) {
  table = pages
  entryPage = entry
  addEventListener('popstate', onPopState)
  const saved = savedPages(history.state)
  show(saved.length ? saved : [{ id: '', url: location.pathname + location.search }])
  direction.value = 'none'
  const state = snapshot()
  write(() => {
    if (saved.length) return history.replaceState(state, '', topPage.value?.url)
    history.replaceState({ pages: [] }, '')
    history.pushState(state, '', topPage.value?.url)
  })
}

export function setBarColours(page: OpenPage, colours: { frontColor?: string; backgroundColor?: string }) {
  const { frontColor, backgroundColor } = colours
  if (frontColor) page.window.navigationBarTextStyle = /^#f{3,6}$/i.test(frontColor) ? 'white' : 'black'
  if (backgroundColor) page.window.navigationBarBackgroundColor = backgroundColor
}
