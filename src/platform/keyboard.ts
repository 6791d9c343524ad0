/** The least height of a keyboard; bars of the browser take less. */
const LEAST = 100

/** Keeps the pages above the phone's keyboard where the browser lays it over them, as it does on iOS. */
export function followKeyboard() {
  const view = window.visualViewport
  const root = document.documentElement

  view?.addEventListener('resize', () => {
    // A user who has zoomed in sees less of the page as well.
    const covered = view.scale === 1 ? Math.round(root.clientHeight - view.height) : 0
    const isUp = covered > LEAST
    root.style.setProperty('--keyboard', isUp ? `${covered}px` : '')
    root.style.setProperty('--safe-bottom', isUp ? '0px' : '')
    if (!isUp) return
    // The browser has moved the page up to show the field, for which there is room now.
    scrollTo(0, 0)
    document.activeElement?.scrollIntoView({ block: 'nearest' })
  })
}
