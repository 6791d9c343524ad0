/** Takes the start picture of index.html away once there is something below it. */
export function closeSplash() {
  if (document.getElementById('app')?.hasChildNodes()) document.getElementById('splash')?.remove()
}
