import '@vant/touch-emulator'

/** On a desktop the mouse turns what a finger turns: pictures, adverts and wheels. */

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
