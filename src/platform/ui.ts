import { computed, shallowReactive, shallowRef, watch } from 'vue'
import { keepFocus } from './keep-focus'
import { overlayOpened } from './pages/overlays'
import { topPage } from './pages/stack'

/** Toasts and the loading indicator, which `messages.vue` shows, and modal questions. */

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

/** Shows the loading indicator; answers a function that takes it down. It stays while others still need it. */
export function loading(text = '加载中...'): () => void {
  const tip = { text }
  loadingTips.value = [...loadingTips.value, tip]
  return () => {
    loadingTips.value = loadingTips.value.filter((other) => other !== tip)
  }
}

/** Takes the loading indicator down whoever raised it. */
export function hideLoading() {
  loadingTips.value = []
}

export interface ModalOptions {
  title?: string
  content: string
  confirmText?: string
  cancelText?: string
  /** A toast after a tap on the other button. */
  cancelled?: string
  confirmColor?: string
  /** false: only the confirm button. */
  showCancel?: boolean
  /** The dialog asks nothing, and closes with a tap beside it as well. */
  isTip?: boolean
}

/** Loads the kit that draws dialogs. The home page does so once it has settled, any other first page at once. */
const loadKit = () => import('./ui-kit')

export const preloadUi = () => loadKit()

let lastAnswer: Promise<unknown> = Promise.resolve()
const openQuestions = shallowReactive(new Set<string>())

/** Whether a question waits for the user's answer. */
export const isAsking = computed(() => openQuestions.size > 0)

/**
 * Asks in a modal: true for the confirm button, false for the other one. A question that was called off, by the back
 * key, a tap beside it or a page that closed, has no answer. Questions come one after the other.
 */
export function modal(options: ModalOptions): Promise<boolean | undefined> {
  // The second tap of a double tap asks nothing new. Only the first one gets the answer.
  if (openQuestions.has(options.content)) return Promise.resolve(undefined)
  openQuestions.add(options.content)
  const path = topPage.value?.path
  // Nothing is asked about a page that the user has left meanwhile.
  const isAsked = () => path === topPage.value?.path
  const answer = lastAnswer.then(() => ask(options, isAsked)).finally(() => openQuestions.delete(options.content))
  lastAnswer = answer.catch(() => undefined)
  return answer
}

/** Tells what something means, in one paragraph or several. */
export const explain = (title: string, ...texts: string[]) =>
  void modal({ title, content: texts.join('\n\n'), showCancel: false, isTip: true })

/** The kit labels its dialog by the id of an element that doesn't exist, so it gets a name here. */
const dialogName = (name: string) => ({ 'aria-label': name, 'aria-labelledby': undefined })

async function ask(options: ModalOptions, isAsked: () => boolean): Promise<boolean | undefined> {
  const { showDialog, closeDialog } = await loadKit()
  if (!isAsked()) return undefined
  const giveFocusBack = keepFocus()
  return new Promise((resolve) => {
    const close = () => {
      closeDialog()
      answer()()
    }
    const closed = overlayOpened(close)
    const unwatch = watch(topPage, () => isAsked() || close())
    const answer = (confirmed?: boolean) => () => {
      closed()
      unwatch()
      if (confirmed === false) toast(options.cancelled)
      resolve(confirmed)
      giveFocusBack()
    }
    // The kit tells nobody when it closes a dialog by itself.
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
