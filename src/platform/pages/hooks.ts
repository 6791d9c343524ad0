import { inject, onMounted, onScopeDispose, shallowRef, type InjectionKey } from 'vue'
import { back, canGoBack, setBarColours, topPage, type OpenPage } from './stack'

type Hook = () => unknown

/** The life cycle of one page: shown, hidden, pulled down. When it closes, Vue calls `onUnmounted`. */
export class PageLife {
  shown = false
  readonly onShow = new Set<Hook>()
  readonly onHide = new Set<Hook>()
  readonly onPullDown = new Set<Hook>()
  /** The element below the page's scroll box; see `page-foot.vue`. */
  readonly foot = shallowRef<HTMLElement | null>(null)

  constructor(readonly page: OpenPage) {}

  show() {
    if (this.shown) return
    this.shown = true
    this.onShow.forEach((hook) => hook())
  }

  hide() {
    if (!this.shown) return
    this.shown = false
    this.onHide.forEach((hook) => hook())
  }
}

export const pageLifeKey: InjectionKey<PageLife> = Symbol('page')

export function usePageLife(): PageLife {
  const life = inject(pageLifeKey)
  if (!life) throw new Error('This hook belongs to the script of a page or of one of its components')
  return life
}

function useHook(hooks: Set<Hook>, hook: Hook) {
  hooks.add(hook)
  onScopeDispose(() => hooks.delete(hook))
}

/** Runs each time the page is shown, including the first time and when the app returns from the background. */
export function onShow(hook: Hook) {
  const life = usePageLife()
  // A component that is created after its page was shown has missed that call.
  onMounted(() => {
    if (life.shown) hook()
    life.onShow.add(hook)
  })
  onScopeDispose(() => life.onShow.delete(hook))
}

/** Runs when another page covers this one, when the page closes, and when the app goes to the background. */
export const onHide = (hook: Hook) => useHook(usePageLife().onHide, hook)

/** Runs when the user pulls the page down. The indicator stays until the hook's promise has settled. */
export const onPullDownRefresh = (hook: Hook) => useHook(usePageLife().onPullDown, hook)

/**
 * Runs before the page closes, whatever closes it. If the hook returns a promise, its result decides whether the page
 * may close. A page can have only one such hook.
 */
export function onLeave(hook: OpenPage['leave'], isEdited?: OpenPage['isEdited']) {
  const { page } = usePageLife()
  if (page.leave) throw new Error(`${page.path} has two hooks that decide whether it may close: join them`)
  Object.assign(page, { leave: hook, isEdited })
  onScopeDispose(() => Object.assign(page, { leave: undefined, isEdited: undefined }))
}

/** Restores a value of the page after a reload: `state` has it again during setup. */
export function useSavedState<T>(name: string, state: { value: T }) {
  const { savedValues, valueGetters, path } = usePageLife().page
  if (valueGetters.has(name)) throw new Error(`${path} keeps two values as "${name}"`)
  if (savedValues[name] !== undefined) state.value = savedValues[name] as T
  delete savedValues[name]
  valueGetters.set(name, () => state.value)
  onScopeDispose(() => valueGetters.delete(name))
}

/** Returns the page that a component belongs to. */
export function usePage<Query extends object = Record<never, never>>() {
  const { page } = usePageLife()
  const isOnTop = () => topPage.value === page
  return {
    path: page.path,
    url: page.url,
    query: page.query as Partial<Query>,
    given: page.given,
    window: page.window,
    canGoBack: () => canGoBack(page),
    isOnTop,
    /**
     * Goes back after `ms`, so that the user can read a toast first. Does nothing if the user has left the page by
     * then.
     */
    backLater: async (ms: number) => {
      await new Promise((resolve) => setTimeout(resolve, ms))
      if (isOnTop()) back()
    },
    setTitle: (text: string) => {
      page.window.navigationBarTitleText = text
    },
    setBarColours: (colours: Parameters<typeof setBarColours>[1]) => setBarColours(page, colours),
  }
}
