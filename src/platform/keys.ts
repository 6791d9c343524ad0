import { closeTopOverlay } from './pages/overlays'

/**
 * Keyboard control: Enter and Space press Vant's controls, which only handle taps; arrow keys switch tabs; Tab stays
 * within an open dialog, and Esc closes it.
 */

const roles = ['button', 'checkbox', 'radio', 'switch', 'gridcell', 'menuitem']
const pressed = `:is(${roles.map((role) => `[role="${role}"]`)}):not(button)`
const tabStops = ':is(a[href], button, input, textarea, [tabindex="0"]):not(:disabled)'

const visibleOf = (elements: Iterable<HTMLElement>) =>
  [...elements].filter((element) => element.getClientRects().length)

/** Vant's dropdown menus cover the page like dialogs. */
const dialogs = '[role="dialog"], .van-dropdown-item__content'

export const openDialog = (target: HTMLElement) =>
  target.closest<HTMLElement>(dialogs) ?? visibleOf(document.querySelectorAll<HTMLElement>(dialogs)).at(-1)

export const optionsOf = (list: Element) => [...list.querySelectorAll<HTMLElement>('[role][tabindex]')]

export const isChosen = ({ className }: Element) => /--(selected|active|multiple|start|end)/.test(className)

/** Returns the option at which the Tab key enters a list: the one with the focus, the chosen one, or the first. */
export const tabStopOf = (options: HTMLElement[]) =>
  options.find((option) => option === document.activeElement) ?? options.find(isChosen) ?? options[0]

/** Makes each list a single tab stop, so that nobody has to tab through all days of a month. */
function updateTabStops() {
  // Vant takes the focus away from read-only fields.
  for (const field of document.querySelectorAll<HTMLInputElement>('.van-field__control'))
    field.tabIndex = field.readOnly ? -1 : 0
  for (const list of document.querySelectorAll('[role="grid"], .van-dropdown-item__content, .van-picker-column')) {
    const options = optionsOf(list)
    const stop = tabStopOf(options)
    for (const option of options) option.tabIndex = option === stop ? 0 : -1
  }
  // A page without any other tab stop is one itself, so that keys can scroll it.
  for (const page of document.querySelectorAll<HTMLElement>('.page-scroll'))
    page.tabIndex = page.querySelector(tabStops) ? -1 : 0
}

/** Keeps the focus in a dialog: after its last tab stop comes its first one, and vice versa. */
function trapFocus(dialog: HTMLElement, event: KeyboardEvent) {
  const stopsInside = visibleOf(dialog.querySelectorAll(tabStops))
  if (event.shiftKey) stopsInside.reverse()
  const target = event.target as HTMLElement
  const ahead = event.shiftKey ? Node.DOCUMENT_POSITION_PRECEDING : Node.DOCUMENT_POSITION_FOLLOWING
  // In Firefox, scrollable boxes are tab stops, too.
  if (dialog.contains(target) && stopsInside.some((stop) => target.compareDocumentPosition(stop) & ahead)) return
  event.preventDefault()
  ;(stopsInside[0] ?? dialog).focus()
}

function onKey(event: KeyboardEvent) {
  const { key, target } = event
  if (!(target instanceof HTMLElement) || event.isComposing) return

  if (key === 'Tab') {
    updateTabStops()
    const dialog = openDialog(target)
    if (dialog) trapFocus(dialog, event)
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

// Runs before the listener of Vant's dialog, which would close the dialog a second time.
addEventListener('keydown', onKey, { capture: true })
