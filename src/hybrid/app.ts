import { watch } from 'vue'
import { config } from '@/config'
import { closeTopOverlay, countOverlays } from '@/platform/pages/overlays'

/**
 * Returns the origin of the app that shows this page in a frame: this host, or the one in the build's configuration.
 */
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

/** The query with which the app opened this page. Ignored outside of the app, since anybody can write such a link. */
export const appQuery = new URLSearchParams(app ? location.search : '')

/** The user's login token, for pages on another host than the app. Passed in the hash, which no server receives. */
export const appToken = app ? location.hash.slice(1) : ''

export function tellApp(message: object) {
  if (app) parent.postMessage(message, app)
}

// The back key belongs to the app. It has to know whether a popup is open here, and closes that first.
watch(countOverlays, (count) => tellApp({ isCovered: count > 0 }))
addEventListener('message', ({ source, origin }) => source === parent && origin === app && closeTopOverlay())
