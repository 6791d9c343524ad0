/** Returns a function that gives the focus back to the element that has it now. */
export function saveFocus(): () => void {
  const holder = document.activeElement
  return () => holder instanceof HTMLElement && holder.focus({ preventScroll: true })
}
