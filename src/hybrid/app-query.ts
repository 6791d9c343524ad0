/** Whether a page of the app shows this one in its frame. */
function isInApp() {
  try {
    return parent !== self && parent.location.origin === location.origin
  } catch {
    return false
  }
}

/** What the app has opened a packaged page with. Whoever follows a link to the page itself brings nothing along. */
export const appQuery = new URLSearchParams(isInApp() ? location.search : '')
