import { restart } from './platform/pages'
import { storage, watchStorage } from './platform/storage'
import { applyTheme, useCommon } from './store/modules/common'
import { useUser } from './store/modules/user'

/** Does only what the first paint needs. */
export function onLaunch() {
  applyTheme()
  useUser().restore()
  followOtherWindows()
}

/** All else that runs once when the app starts. Nothing here waits for the network. */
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

/** A login or log-out in another window of the browser starts this one anew, so that two users never mix. */
function followOtherWindows() {
  const follow = () => {
    if ((storage.get<string>('accessToken') ?? '') !== useUser().token) void restart()
  }
  watchStorage('accessToken', follow)
  // A browser that brings back the whole app from its cache hasn't told it of a change.
  addEventListener('pageshow', ({ persisted }) => persisted && follow())
}
