/** Keeps the screen from going dark, until the function that it answers is called. */
export function keepScreenOn(): () => void {
  let isWanted = true
  let lock: WakeLockSentinel | undefined
  // The browser takes the lock away each time the app goes to the back.
  const take = async () => {
    if (document.visibilityState !== 'visible') return
    lock = await navigator.wakeLock?.request('screen').catch(() => undefined)
    if (!isWanted) void lock?.release()
  }
  document.addEventListener('visibilitychange', take)
  void take()
  return () => {
    isWanted = false
    document.removeEventListener('visibilitychange', take)
    void lock?.release()
  }
}

/** Gives the screen back to the system's bars, if a video has taken all of it. */
export function leaveFullScreen() {
  if (document.fullscreenElement) void document.exitFullscreen()
}

/** Whether the user has asked that nothing moves by itself. */
export const isStill = () => matchMedia('(prefers-reduced-motion: reduce)').matches

/** How often, in ms, something moves on by itself: never for those who have asked for stillness. */
export const autoplay = (ms: number) => (isStill() ? 0 : ms)
