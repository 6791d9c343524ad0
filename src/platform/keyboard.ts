/** The minimum height of a keyboard in px. The browser's own bars are smaller. */
const MIN_HEIGHT = 100

/** Keeps the pages above the on-screen keyboard in browsers where it covers the page, such as Safari on iOS. */
export function followKeyboard() {
  const view = window.visualViewport
  const root = document.documentElement

  view?.addEventListener('resize', () => {
    // Zooming in makes the visible part smaller, too.
    const covered = view.scale === 1 ? Math.round(root.clientHeight - view.height) : 0
    const isUp = covered > MIN_HEIGHT
    root.style.setProperty('--keyboard', isUp ? `${covered}px` : '')
    root.style.setProperty('--safe-bottom', isUp ? '0px' : '')
    if (!isUp) return
    // The browser has scrolled the page up to show the field. The page is shorter now, so it can scroll back.
    scrollTo(0, 0)
    document.activeElement?.scrollIntoView({ block: 'nearest' })
  })
}
