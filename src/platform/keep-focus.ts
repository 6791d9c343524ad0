/** Answers how to give the focus back to what has it now. */
export function keepFocus(): () => void {
  const holder = document.activeElement
  return () => holder instanceof HTMLElement && holder.focus({ preventScroll: true })
}
