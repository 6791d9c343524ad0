import { isReactive, onScopeDispose } from 'vue'
import { onLeave, savePageState, useSavedState } from '@/platform/pages/index'
import { modal } from '@/platform/ui'

/**
 * Asks before the user leaves a form with unsaved input, and restores the input after a reload. `getInput` returns all
 * values that can be edited. `restoreInput` writes them back; a reactive form doesn't need it. Returns a function to
 * call whenever the form has been loaded or saved. Don't call it if there was nothing to load, or restored input would
 * count as saved.
 */
export function useUnsaved<Typed>(
  getInput: () => Typed,
  restoreInput = (typed: Typed) => {
    const form = getInput()
    if (isReactive(form)) Object.assign(form as object, typed)
  },
  /** Runs before the page closes, instead of the question. Returns whether the page may close. */
  leave?: () => Promise<boolean> | undefined,
): () => void {
  const snapshot = () => JSON.stringify(getInput())
  let savedSnapshot = snapshot()
  let isDiscarded = false
  let isAsking = false
  const isEdited = () => !isDiscarded && snapshot() !== savedSnapshot
  onLeave(leave ?? leaveUnsaved, isEdited)

  /** Input from before a reload. Restored only onto the same saved record. */
  let keptInput: { saved: string; typed: string } | undefined
  function restore() {
    if (!keptInput || keptInput.saved !== savedSnapshot) return
    restoreInput(JSON.parse(keptInput.typed) as Typed)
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

  async function confirmLeave() {
    isAsking = true
    const isLeaving = await modal({
      title: '提示',
      content: '填写的内容还没有保存，确定离开吗？',
      cancelText: '继续编辑',
      confirmText: '离开',
    })
    isDiscarded = isLeaving === true
    isAsking = false
    return isDiscarded
  }

  function leaveUnsaved() {
    if (!isEdited()) return undefined
    // After a double tap, the answer to the first tap counts for both.
    return isAsking ? new Promise<boolean>(() => {}) : confirmLeave()
  }

  // When the browser tab closes, the browser shows its own question.
  const warnBeforeUnload = (event: BeforeUnloadEvent) => {
    if (isEdited()) event.preventDefault()
  }
  addEventListener('beforeunload', warnBeforeUnload)
  onScopeDispose(() => removeEventListener('beforeunload', warnBeforeUnload))

  return () => {
    savedSnapshot = snapshot()
    restore()
    savePageState()
  }
}
