/** Keeps the screen on. Returns a function that releases it. */
export function keepScreenOn(): () => void {
  let isWanted = true
  let lock: WakeLockSentinel | undefined
  // The browser releases the lock each time the app goes to the background.
  const requestLock = async () => {
    if (document.visibilityState !== 'visible') return
    lock = await navigator.wakeLock?.request('screen').catch(() => undefined)
    if (!isWanted) void lock?.release()
  }
  document.addEventListener('visibilitychange', requestLock)
  void requestLock()
  return () => {
    isWanted = false
    document.removeEventListener('visibilitychange', requestLock)
    void lock?.release()
  }
}

/** Leaves the full screen mode of a video. */
export function leaveFullScreen() {
  if (document.fullscreenElement) void document.exitFullscreen()
}

/** Returns whether the user prefers reduced motion. */
export const prefersReducedMotion = () => matchMedia('(prefers-reduced-motion: reduce)').matches

/** Returns the interval of an automatic animation in ms, or 0 (off) if the user prefers reduced motion. */
export const autoplay = (ms: number) => (prefersReducedMotion() ? 0 : ms)
