import { closeTopOverlay } from './pages/overlays'

/**
 * What the keyboard does everywhere, beside the browser's own: it presses the kit's controls, which know taps only,
 * moves between tabs, and stays in an open dialog until Esc closes it.
 */

const pressed = ':is([role="button"], [role="checkbox"], [role="radio"], [role="switch"]):not(button)'
const stops = ':is(a[href], button, input, textarea, [tabindex="0"]):not(:disabled)'

const shown = (elements: Iterable<HTMLElement>) => [...elements].filter((element) => element.getClientRects().length)

export const openDialog = (target: HTMLElement) =>
  target.closest<HTMLElement>('[role="dialog"]') ?? shown(document.querySelectorAll('[role="dialog"]')).at(-1)

/** The last stop of a dialog leads on to its first one, and back. */
function stayIn(dialog: HTMLElement, event: KeyboardEvent) {
  const inside = shown(dialog.querySelectorAll(stops))
  if (event.shiftKey) inside.reverse()
  const at = inside.indexOf(event.target as HTMLElement)
  if (at >= 0 && at < inside.length - 1) return
  event.preventDefault()
  ;(inside[0] ?? dialog).focus()
}

function onKey(event: KeyboardEvent) {
  const { key, target } = event
  if (!(target instanceof HTMLElement) || event.isComposing) return

  if (key === 'Tab') {
    const dialog = openDialog(target)
    if (dialog) stayIn(dialog, event)
  } else if (key === 'Escape') {
    if (openDialog(target) && closeTopOverlay()) event.stopPropagation()
  } else if ((key === 'Enter' || key === ' ') && target.matches(pressed)) {
    event.preventDefault()
    if (!event.repeat) target.click()
  } else if ((key === 'ArrowLeft' || key === 'ArrowRight') && target.matches('[role="tab"]')) {
    const next = key === 'ArrowLeft' ? target.previousElementSibling : target.nextElementSibling
    if (!(next instanceof HTMLElement && next.matches('[role="tab"]'))) return
    next.click()
    next.focus()
  }
}

// Ahead of the kit's dialog, which would close itself a second time.
addEventListener('keydown', onKey, { capture: true })
