import { watch } from 'vue'
import { config } from '@/config'
import { closeTopOverlay, countOverlays } from '@/platform/pages/overlays'

/** Where the app is that shows this page in its frame: on the same host, or on the one that the build names. */
function findApp(): string | undefined {
  if (parent === self) return undefined
  try {
    return parent.location.origin
  } catch {
    const { origin } = new URL(config.weburl)
    return document.referrer.startsWith(`${origin}/`) ? origin : undefined
  }
}

const app = findApp()

/** What the app has opened a packaged page with. Whoever follows a link to the page itself brings nothing along. */
export const appQuery = new URLSearchParams(app ? location.search : '')

/** The user's login, for a page on another host than the app. It stands where no server sees it. */
export const appToken = app ? location.hash.slice(1) : ''

export function tellApp(message: object) {
  if (app) parent.postMessage(message, app)
}

// The back key is the app's. With it the app closes first what lies open here.
watch(countOverlays, (count) => tellApp({ isCovered: count > 0 }))
addEventListener('message', ({ source, origin }) => source === parent && origin === app && closeTopOverlay())
