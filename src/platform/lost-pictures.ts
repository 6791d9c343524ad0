/** Marks pictures that failed to load, so that base.css can hide the browser's icon for broken images. */
addEventListener(
  'error',
  ({ target: picture }) => {
    if (!(picture instanceof HTMLImageElement)) return
    picture.toggleAttribute('data-lost', true)
    // The element may get another `src` later.
    picture.addEventListener('load', () => picture.toggleAttribute('data-lost', false), { once: true })
  },
  { capture: true },
)
