/**
 * Keeps the height of a textarea's container while Vant shrinks the textarea for a moment to measure its text.
 * Otherwise the page would scroll up, and the tap that ended the input would miss its button.
 */
export function keepTextareaHeight() {
  const hold = ({ target }: Event) => {
    const place = target instanceof HTMLTextAreaElement ? target.parentElement : null
    if (!place) return
    place.style.minHeight = `${place.offsetHeight}px`
    requestAnimationFrame(() => (place.style.minHeight = ''))
  }
  for (const event of ['input', 'blur']) document.addEventListener(event, hold, true)
}
