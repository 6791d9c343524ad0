/** A picture that doesn't come leaves its place quiet: base.css hides the browser's broken mark. */
addEventListener(
  'error',
  ({ target: picture }) => {
    if (!(picture instanceof HTMLImageElement)) return
    picture.toggleAttribute('data-lost', true)
    // Another one may take its place.
    picture.addEventListener('load', () => picture.toggleAttribute('data-lost', false), { once: true })
  },
  { capture: true },
)
