import '@vant/touch-emulator'
import { openDialog } from './keys'

/** On a desktop the mouse and the arrow keys turn what a finger turns: pictures, adverts and wheels. */

const isOfPictures = ({ target }: Event) => target instanceof Element && target.closest('.van-swipe')

// A picture that is pushed isn't taken along, nor tapped at the end.
addEventListener('dragstart', (event) => isOfPictures(event) && event.preventDefault())
let pressedAt = 0
addEventListener('mousedown', ({ clientX }) => (pressedAt = clientX), { capture: true })
addEventListener(
  'click',
  (event) => {
    const isPushed = event.detail > 0 && Math.abs(event.clientX - pressedAt) > 10
    if (isPushed && isOfPictures(event)) event.stopPropagation()
  },
  { capture: true },
)

/** Pushes the pictures over by one, as a hand would. */
function push(pictures: Element, by: 1 | -1) {
  const { left, top, width, height } = pictures.getBoundingClientRect()
  const mouse = (type: string, share: number) =>
    pictures.firstElementChild?.dispatchEvent(
      new MouseEvent(type, { bubbles: true, clientX: left + width * share, clientY: top + height / 2 }),
    )
  mouse('mousedown', 0.5)
  mouse('mousemove', 0.5 - by * 0.6)
  mouse('mouseup', 0.5 - by * 0.6)
}

function turn(wheel: Element, by: 1 | -1) {
  const chosen = wheel.querySelector('.van-picker-column__item--selected')
  const next = by > 0 ? chosen?.nextElementSibling : chosen?.previousElementSibling
  if (!(next instanceof HTMLElement)) return
  next.click()
  next.focus({ preventScroll: true })
}

const keys = {
  ArrowLeft: ['.van-swipe', push, -1],
  ArrowRight: ['.van-swipe', push, 1],
  ArrowUp: ['.van-picker-column', turn, -1],
  ArrowDown: ['.van-picker-column', turn, 1],
} as const

addEventListener('keydown', (event) => {
  const { key, target } = event
  if (!(key in keys) || event.altKey || !(target instanceof HTMLElement) || target.matches('input, textarea')) return
  const [kind, move, by] = keys[key as keyof typeof keys]
  const dialog = openDialog(target)
  const isBehind = dialog && !dialog.contains(target)
  const turned = (!isBehind && target.closest(kind)) || dialog?.querySelector(kind)
  if (!turned) return
  event.preventDefault()
  move(turned, by)
})
