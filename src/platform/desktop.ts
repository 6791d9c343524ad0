import '@vant/touch-emulator'

/** On a desktop, dragging with the mouse works like swiping: on carousels and picker columns. */

const isOfPictures = ({ target }: Event) => target instanceof Element && target.closest('.van-swipe')

// Swiping a carousel with the mouse neither starts the browser's drag and drop nor ends with a click on the picture.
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
