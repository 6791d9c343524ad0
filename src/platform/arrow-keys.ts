/*
 * Handles arrow keys for the whole window. The listener looks up the key in the table of widget
 * kinds, finds the widget around the focus or in the open dialog, and passes it to that kind's
 * function with a signed step. Carousels and sliders are moved by synthetic events, so their own
 * handlers do the work.
 */
import { openDialog, optionsOf, tabStopOf } from './keys'

/** Arrow keys move between options, and move what a touch would move: carousels, picker columns and sliders. */

function moveFocus(list: Element, by: number) {
  const options = optionsOf(list)
  const stop = tabStopOf(options)
  // If the focus is elsewhere, the first key press only brings it to the tab stop. Past either end
  // there is no option, and nothing happens.
  const next = stop === document.activeElement ? options[options.indexOf(stop) + by] : stop
  next?.focus()
}

function turnWheel(wheel: Element, by: number) {
  const chosen = wheel.querySelector('.van-picker-column__item--selected')
  const next = by > 0 ? chosen?.nextElementSibling : chosen?.previousElementSibling
  if (!(next instanceof HTMLElement)) return
  next.click()
  next.focus({ preventScroll: true })
}

/** Moves a slider by one step, by simulating a tap on its bar. */
function moveSlider(slider: Element, by: number) {
  const ariaValue = (name: string) => Number(slider.querySelector('[role="slider"]')?.getAttribute(`aria-value${name}`))
  const { left, width } = slider.getBoundingClientRect()
  // With a range of 0 to 100 and a value of 50, a step of 1 gives 0.51 of the bar's width. Steps
  // beyond the ends are dropped.
  const share = (ariaValue('now') + by - ariaValue('min')) / (ariaValue('max') - ariaValue('min'))
  if (share >= 0 && share <= 1) slider.dispatchEvent(new MouseEvent('click', { clientX: left + width * share }))
}

/** Swipes a carousel by one picture. */
function swipe(pictures: Element, by: number) {
  const { left, width } = pictures.getBoundingClientRect()
  const touch = (type: string, ...shares: number[]) => {
    const touches = shares.map((share) => ({ clientX: left + width * share, clientY: 0 }))
    const event = new Event(type, { bubbles: true, cancelable: true })
    pictures.firstElementChild?.dispatchEvent(Object.assign(event, { touches }))
  }
  touch('touchstart', 0.5)
  // A step of 1 drags from the middle to 0.1 of the width, so to the left; -1 drags to 0.9.
  touch('touchmove', 0.5 - by * 0.4)
  touch('touchend')
}

type Steps = Record<string, number>
const upAndDown: Steps = { ArrowUp: -1, ArrowDown: 1 }
const sideways: Steps = { ArrowLeft: -1, ArrowRight: 1 }

/**
 * The first kind that has the key and finds an element wins, so the order matters.
 */
const kinds = [
  ['[role="grid"]', moveFocus, { ...sideways, ArrowUp: -7, ArrowDown: 7 }],
  ['.van-dropdown-item__content', moveFocus, upAndDown],
  ['.van-picker-column', turnWheel, upAndDown],
  ['.van-slider', moveSlider, sideways],
  ['.van-swipe', swipe, sideways],
] as const

addEventListener('keydown', (event) => {
  const { key, target } = event
  if (event.altKey || !(target instanceof HTMLElement) || target.matches('input, textarea, [contenteditable]')) return
  const dialog = openDialog(target)
  const isBehind = dialog && !dialog.contains(target)
  for (const [kind, move, steps] of kinds) {
    const by = (steps as Steps)[key]
    // A focus behind the dialog must not move what is covered there, so only the dialog is
    // searched then.
    const element = by && ((!isBehind && target.closest(kind)) || dialog?.querySelector(kind))
    if (!element) continue
    event.preventDefault()
    return move(element, by)
  }
})
