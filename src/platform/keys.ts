import { closeTopOverlay } from './pages/overlays'

/**
 * Keys that the browser leaves to the app: they press the kit's controls, which know taps only,
 * move between tabs, and stay in an open dialog until Esc closes it.
 */

const roles = ['button', 'checkbox', 'radio', 'switch', 'gridcell', 'menuitem']
const pressed = `:is(${roles.map((role) => `[role="${role}"]`)}):not(button)`
const stops = ':is(a[href], button, input, textarea, [tabindex="0"]):not(:disabled)'

const visibleOf = (elements: Iterable<HTMLElement>) =>
  [...elements].filter((element) => element.getClientRects().length)

/** The kit's own menus lie over the page, too. */
const dialogs = '[role="dialog"], .van-dropdown-item__content'

export const openDialog = (target: HTMLElement) =>
  target.closest<HTMLElement>(dialogs) ?? visibleOf(document.querySelectorAll<HTMLElement>(dialogs)).at(-1)

export const optionsOf = (list: Element) => [...list.querySelectorAll<HTMLElement>('[role][tabindex]')]

export const isChosen = ({ className }: Element) => /--(selected|active|multiple|start|end)/.test(className)

/** The option at which the Tab key enters a list: the one with the focus, the chosen one, or the first. */
export const stopOf = (options: HTMLElement[]) =>
  options.find((option) => option === document.activeElement) ?? options.find(isChosen) ?? options[0]

/** Makes each list one stop of the Tab key, so that nobody has to pass all days of a month. */
function settleStops() {
  // The kit takes the focus away from fields that can't be written in.
  for (const field of document.querySelectorAll<HTMLInputElement>('.van-field__control'))
    field.tabIndex = field.readOnly ? -1 : 0
  for (const list of document.querySelectorAll('[role="grid"], .van-dropdown-item__content, .van-picker-column')) {
    const options = optionsOf(list)
    const stop = stopOf(options)
    for (const option of options) option.tabIndex = option === stop ? 0 : -1
  }
  // A page is a stop itself when it has no other: keys scroll it from there.
  for (const page of document.querySelectorAll<HTMLElement>('.page-scroll'))
    page.tabIndex = page.querySelector(stops) ? -1 : 0
}

/** The last stop of a dialog leads on to its first one, and back. */
function stayIn(dialog: HTMLElement, event: KeyboardEvent) {
  const stopsInside = visibleOf(dialog.querySelectorAll(stops))
  if (event.shiftKey) stopsInside.reverse()
  const target = event.target as HTMLElement
  const ahead = event.shiftKey ? Node.DOCUMENT_POSITION_PRECEDING : Node.DOCUMENT_POSITION_FOLLOWING
  // Firefox stops at boxes that scroll, too, and goes on from there.
  if (dialog.contains(target) && stopsInside.some((stop) => target.compareDocumentPosition(stop) & ahead)) return
  event.preventDefault()
  ;(stopsInside[0] ?? dialog).focus()
}

function onKey(event: KeyboardEvent) {
  const { key, target } = event
  if (!(target instanceof HTMLElement) || event.isComposing) return

  if (key === 'Tab') {
    settleStops()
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

// Hears the key before the kit's dialog does, which would close itself a second time.
addEventListener('keydown', onKey, { capture: true })
