import { overlayOpened } from './pages/overlays'

/** Toasts, the loading indicator and modal questions. The kit behind them loads with the first touch. */
const loadKit = () => import('./ui-kit')

export const preloadUi = () => loadKit()

/** A short message that goes by itself. */
export async function toast(text: string | undefined, duration = 2000) {
  if (!text) return
  // The indicator takes the same place: what is said while it is up follows it.
  if (!loadingTips.length) {
    const { showToast } = await loadKit()
    if (!loadingTips.length) return void showToast({ message: text, duration })
  }
  waitingToast = [text, duration]
}

let loadingTips: symbol[] = []
let waitingToast: Parameters<typeof toast> | undefined

/** Shows the loading indicator; answers how to take it down. It stays while anyone still needs it. */
export function loading(text = '加载中...'): () => void {
  const tip = Symbol(text)
  loadingTips.push(tip)
  void loadKit().then(({ showLoadingToast }) => {
    if (loadingTips.includes(tip)) showLoadingToast({ message: text, duration: 0, forbidClick: true })
  })
  return () => {
    if (!loadingTips.includes(tip)) return
    loadingTips = loadingTips.filter((other) => other !== tip)
    void lowerIndicator()
  }
}

async function lowerIndicator() {
  const { closeToast } = await loadKit()
  if (loadingTips.length) return
  closeToast()
  if (waitingToast) void toast(...waitingToast)
  waitingToast = undefined
}

/** Takes the loading indicator down whoever raised it. */
export function hideLoading() {
  loadingTips = []
  void lowerIndicator()
}

export interface ModalOptions {
  title?: string
  content: string
  confirmText?: string
  cancelText?: string
  confirmColor?: string
  /** false: only the confirm button. */
  showCancel?: boolean
}

let lastAnswer: Promise<unknown> = Promise.resolve()
const openQuestions = new Set<string>()

/** Asks in a modal; answers whether the user confirmed. Questions come one after the other. */
export function modal(options: ModalOptions): Promise<boolean> {
  // The second tap of a double tap asks nothing new.
  if (openQuestions.has(options.content)) return Promise.resolve(false)
  openQuestions.add(options.content)
  const answer = lastAnswer.then(() => ask(options)).finally(() => openQuestions.delete(options.content))
  lastAnswer = answer.catch(() => undefined)
  return answer
}

async function ask(options: ModalOptions): Promise<boolean> {
  const { showDialog, closeDialog } = await loadKit()
  return new Promise((resolve) => {
    const closed = overlayOpened(() => {
      closeDialog()
      resolve(false)
    })
    const answer = (confirmed: boolean) => () => {
      closed()
      resolve(confirmed)
    }
    showDialog({
      title: options.title,
      message: options.content,
      confirmButtonText: options.confirmText ?? '确定',
      cancelButtonText: options.cancelText ?? '取消',
      confirmButtonColor: options.confirmColor,
      showCancelButton: options.showCancel ?? true,
      closeOnPopstate: false,
    }).then(answer(true), answer(false))
  })
}
