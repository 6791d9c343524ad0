import { computed, shallowReactive, shallowRef, watch } from 'vue'
import { saveFocus } from './focus'
import { overlayOpened } from './pages/overlays'
import { topPage } from './pages/stack'

/** Toasts and the loading indicator, which `messages.vue` renders, and modal dialogs. */

export const toastText = shallowRef('')
let toastEnd: ReturnType<typeof setTimeout> | undefined

/** Shows a short message for as long as it takes to read. */
export function toast(text = '', duration = Math.max(2000, text.length * 100)) {
  if (!text) return
  toastText.value = text
  clearTimeout(toastEnd)
  toastEnd = setTimeout(() => (toastText.value = ''), duration)
}

const loadingTips = shallowRef<readonly { text: string }[]>([])
export const loadingText = computed(() => loadingTips.value.at(-1)?.text)

/**
 * Shows the loading indicator. Returns a function that closes it. The indicator stays while other callers still need
 * it.
 */
export function loading(text = '加载中...'): () => void {
  const tip = { text }
  loadingTips.value = [...loadingTips.value, tip]
  return () => {
    loadingTips.value = loadingTips.value.filter((other) => other !== tip)
  }
}

/** Closes the loading indicator for all callers. */
export function hideLoading() {
  loadingTips.value = []
}

export interface ModalOptions {
  title?: string
  content: string
  confirmText?: string
  cancelText?: string
  /** The toast after a tap on the cancel button. */
  cancelled?: string
  confirmColor?: string
  /** `false` hides the cancel button. */
  showCancel?: boolean
  /** For a dialog that only informs. It also closes with a tap outside. */
  isTip?: boolean
}

/** Loads Vant's dialog, which isn't part of the start script. */
const loadKit = () => import('./ui-kit')

export const preloadUi = () => loadKit()

let lastAnswer: Promise<unknown> = Promise.resolve()
const openQuestions = shallowReactive(new Set<string>())

/** Whether a modal dialog is open or waiting. */
export const isAsking = computed(() => openQuestions.size > 0)

/**
 * Opens a modal dialog. Returns `true` for the confirm button, `false` for the cancel button, and `undefined` if it was
 * closed by the back key, a tap outside, or because the user left the page. Dialogs open one after the other.
 */
export function modal(options: ModalOptions): Promise<boolean | undefined> {
  // A double tap opens only one dialog, and only the first caller gets the result.
  if (openQuestions.has(options.content)) return Promise.resolve(undefined)
  openQuestions.add(options.content)
  const path = topPage.value?.path
  // Whether the user is still on the page that opened the dialog.
  const isAsked = () => path === topPage.value?.path
  const answer = lastAnswer.then(() => ask(options, isAsked)).finally(() => openQuestions.delete(options.content))
  lastAnswer = answer.catch(() => undefined)
  return answer
}

/** Shows an explanation of one or more paragraphs. */
export const explain = (title: string, ...texts: string[]) =>
  void modal({ title, content: texts.join('\n\n'), showCancel: false, isTip: true })

/** Vant's `aria-labelledby` refers to an element that doesn't exist. */
const dialogName = (name: string) => ({ 'aria-label': name, 'aria-labelledby': undefined })

async function ask(options: ModalOptions, isAsked: () => boolean): Promise<boolean | undefined> {
  const { showDialog, closeDialog } = await loadKit()
  if (!isAsked()) return undefined
  const restoreFocus = saveFocus()
  return new Promise((resolve) => {
    const close = () => {
      closeDialog()
      answer()()
    }
    const unregister = overlayOpened(close)
    const unwatch = watch(topPage, () => isAsked() || close())
    const answer = (confirmed?: boolean) => () => {
      unregister()
      unwatch()
      if (confirmed === false) toast(options.cancelled)
      resolve(confirmed)
      restoreFocus()
    }
    // Vant doesn't report when a tap outside closes a dialog.
    const beside = { onClickOverlay: () => options.isTip && close() }
    showDialog({
      ...beside,
      ...dialogName(options.title ?? options.content),
      title: options.title,
      message: options.content,
      confirmButtonText: options.confirmText ?? '确定',
      cancelButtonText: options.cancelText ?? '取消',
      confirmButtonColor: options.confirmColor,
      showCancelButton: options.showCancel ?? true,
      messageAlign: options.isTip ? 'left' : undefined,
      closeOnPopstate: false,
    }).then(answer(true), answer(false))
  })
}
