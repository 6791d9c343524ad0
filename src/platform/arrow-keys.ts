import { openDialog, optionsOf, stopOf } from './keys'

/** Arrow keys move between options, and move what a touch would move: carousels, picker columns and sliders. */

function goOn(list: Element, by: number) {
  const options = optionsOf(list)
  const stop = stopOf(options)
  const next = stop === document.activeElement ? options[options.indexOf(stop) + by] : stop
  next?.focus()
}

function turn(wheel: Element, by: number) {
  const chosen = wheel.querySelector('.van-picker-column__item--selected')
  const next = by > 0 ? chosen?.nextElementSibling : chosen?.previousElementSibling
  if (!(next instanceof HTMLElement)) return
  next.click()
  next.focus({ preventScroll: true })
}

/** Moves a slider by one step, by simulating a tap on its bar. */
function slide(slider: Element, by: number) {
  const read = (name: string) => Number(slider.querySelector('[role="slider"]')?.getAttribute(`aria-value${name}`))
  const { left, width } = slider.getBoundingClientRect()
  const share = (read('now') + by - read('min')) / (read('max') - read('min'))
  if (share >= 0 && share <= 1) slider.dispatchEvent(new MouseEvent('click', { clientX: left + width * share }))
}

/** Swipes a carousel by one picture. */
function push(pictures: Element, by: number) {
  const { left, width } = pictures.getBoundingClientRect()
  const touch = (type: string, ...shares: number[]) => {
    const touches = shares.map((share) => ({ clientX: left + width * share, clientY: 0 }))
    const event = new Event(type, { bubbles: true, cancelable: true })
    pictures.firstElementChild?.dispatchEvent(Object.assign(event, { touches }))
  }
  touch('touchstart', 0.5)
  touch('touchmove', 0.5 - by * 0.4)
  touch('touchend')
}

type Steps = Record<string, number>
const upAndDown: Steps = { ArrowUp: -1, ArrowDown: 1 }
const sideways: Steps = { ArrowLeft: -1, ArrowRight: 1 }

const kinds = [
  ['[role="grid"]', goOn, { ...sideways, ArrowUp: -7, ArrowDown: 7 }],
  ['.van-dropdown-item__content', goOn, upAndDown],
  ['.van-picker-column', turn, upAndDown],
  ['.van-slider', slide, sideways],
  ['.van-swipe', push, sideways],
] as const

addEventListener('keydown', (event) => {
  const { key, target } = event
  if (event.altKey || !(target instanceof HTMLElement) || target.matches('input, textarea, [contenteditable]')) return
  const dialog = openDialog(target)
  const isBehind = dialog && !dialog.contains(target)
  for (const [kind, move, steps] of kinds) {
    const by = (steps as Steps)[key]
    const moved = by && ((!isBehind && target.closest(kind)) || dialog?.querySelector(kind))
    if (!moved) continue
    event.preventDefault()
    return move(moved, by)
  }
})
