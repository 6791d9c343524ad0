import { restart } from './platform/pages'
import { storage, watchStorage } from './platform/storage'
import { applyTheme, useCommon } from './store/modules/common'
import { useUser } from './store/modules/user'

/** Runs before the first paint, so it only does what that needs. */
export function onLaunch() {
  applyTheme()
  useUser().restore()
  followOtherWindows()
}

/** Runs the rest of the app's start. Nothing here waits for the network. */
export function afterFirstPaint() {
  void useCommon().init()
  void startBackground()
}

async function startBackground() {
  try {
    const background = await import('./background')
    background.startBackground()
  } catch (error) {
    console.warn(error)
    addEventListener('online', () => void startBackground(), { once: true })
  }
}

/** Reloads this window after a login or logout in another window, so that data of two users never mixes. */
function followOtherWindows() {
  const reloadIfChanged = () => {
    if ((storage.get<string>('accessToken') ?? '') !== useUser().token) void restart()
  }
  watchStorage('accessToken', reloadIfChanged)
  // An app that returns from the browser's back/forward cache has missed `storage` events.
  addEventListener('pageshow', ({ persisted }) => persisted && reloadIfChanged())
}
