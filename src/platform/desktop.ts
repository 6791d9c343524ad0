import '@vant/touch-emulator'

/** On a desktop the mouse moves what a finger moves: pictures, adverts and wheels. */

const isOfPictures = ({ target }: Event) => target instanceof Element && target.closest('.van-swipe')

// Pushing a picture neither drags a copy of it along nor ends with a tap on it.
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
