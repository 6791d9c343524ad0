/** Marks pictures that can't be loaded: base.css hides the browser's broken picture there. */
addEventListener(
  'error',
  ({ target: picture }) => {
    if (!(picture instanceof HTMLImageElement)) return
    picture.toggleAttribute('data-lost', true)
    // The element may get another picture later.
    picture.addEventListener('load', () => picture.toggleAttribute('data-lost', false), { once: true })
  },
  { capture: true },
)
