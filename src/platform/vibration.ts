export function vibrate(ms = 15) {
  // A browser refuses before the user's first tap, and some have no vibration at all.
  if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(ms)
}
