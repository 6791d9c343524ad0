export function vibrate(ms = 15) {
  // Browsers refuse to vibrate before the user's first tap, and some can't vibrate at all.
  if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(ms)
}
