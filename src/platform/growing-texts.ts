/**
 * To measure a text field that grows with its lines, the kit makes it small for a moment. Its place stays as high:
 * a shorter page would scroll up, and the tap that left the text would miss its button.
 */
export function steadyGrowingTexts() {
  const hold = ({ target }: Event) => {
    const place = target instanceof HTMLTextAreaElement ? target.parentElement : null
    if (!place) return
    place.style.minHeight = `${place.offsetHeight}px`
    requestAnimationFrame(() => (place.style.minHeight = ''))
  }
  for (const event of ['input', 'blur']) document.addEventListener(event, hold, true)
}
