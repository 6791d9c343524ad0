import { isReactive, onScopeDispose } from 'vue'
import { onLeave, savePageState, useSavedState } from '@/platform/pages/index'
import { modal } from '@/platform/ui'

/**
 * For the page of a form: asks before the user goes elsewhere or closes it and loses what was typed. `read` gives all
 * that is edited there; after a reload `write` gets it back, for which a reactive form needs none. Answers a function
 * to call whenever the form has been loaded or saved. Don't call it where there was nothing to load: what a reload has
 * brought back would then count as saved.
 */
export function useUnsaved<Typed>(
  read: () => Typed,
  write = (typed: Typed) => {
    const form = read()
    if (isReactive(form)) Object.assign(form as object, typed)
  },
  /** In place of the question: what the page does before it closes. Answers whether it may. */
  leave?: () => Promise<boolean> | undefined,
): () => void {
  const snapshot = () => JSON.stringify(read())
  let savedSnapshot = snapshot()
  let isGivenUp = false
  let isAsking = false
  const isEdited = () => !isGivenUp && snapshot() !== savedSnapshot
  onLeave(leave ?? leaveUnsaved, isEdited)

  /** What was typed before a reload, once the form has again what it was typed over. */
  let keptInput: { saved: string; typed: string } | undefined
  function restore() {
    if (!keptInput || keptInput.saved !== savedSnapshot) return
    write(JSON.parse(keptInput.typed) as Typed)
    keptInput = undefined
  }
  useSavedState('typed', {
    get value() {
      return isEdited() ? { saved: savedSnapshot, typed: snapshot() } : keptInput
    },
    set value(last) {
      keptInput = last
    },
  })
  restore()

  async function ask() {
    isAsking = true
    const isLeaving = await modal({
      title: '提示',
      content: '填写的内容还没有保存，确定离开吗？',
      cancelText: '继续编辑',
      confirmText: '离开',
    })
    isGivenUp = isLeaving === true
    isAsking = false
    return isGivenUp
  }

  function leaveUnsaved() {
    if (!isEdited()) return undefined
    // The second tap of a double tap is answered with the first.
    return isAsking ? new Promise<boolean>(() => {}) : ask()
  }

  // Where the whole tab closes, the browser asks in its own words.
  const hold = (event: BeforeUnloadEvent) => {
    if (isEdited()) event.preventDefault()
  }
  addEventListener('beforeunload', hold)
  onScopeDispose(() => removeEventListener('beforeunload', hold))

  return () => {
    savedSnapshot = snapshot()
    restore()
    savePageState()
  }
}
