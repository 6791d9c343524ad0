/** Removes the splash screen of index.html once the app has rendered something. */
export function closeSplash() {
  if (document.getElementById('app')?.hasChildNodes()) document.getElementById('splash')?.remove()
}
