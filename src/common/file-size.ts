const UNITS = ['KB', 'MB', 'GB']

/** Formats a size in bytes: 12 B, 1.50 MB. */
export function fileSize(bytes: number): string {
  let size = bytes
  let unit = -1
  while (size >= 1024 && unit < UNITS.length - 1) {
    size /= 1024
    unit++
  }
  return unit < 0 ? `${size} B` : `${size.toFixed(2)} ${UNITS[unit]}`
}
