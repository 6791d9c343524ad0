/**
 * Tells the kind of network from `navigator.onLine` and, in browsers that have it,
 * `navigator.connection`, both on request and after changes.
 */
type NetworkType = 'wifi' | '2g' | '3g' | '4g' | '5g' | 'none' | 'unknown'

interface Connection extends EventTarget {
  type?: string
  effectiveType?: string
  saveData?: boolean
}

const connection = (navigator as Navigator & { connection?: Connection }).connection

export function networkType(): NetworkType {
  if (!navigator.onLine) return 'none'
  if (connection?.type === 'cellular') {
    const { effectiveType } = connection
    return effectiveType === '2g' || effectiveType === '3g' ? effectiveType : '4g'
  }
  // Without `navigator.connection`, an online device gets `unknown`. Ethernet counts as `wifi`.
  return connection?.type === 'wifi' || connection?.type === 'ethernet' ? 'wifi' : 'unknown'
}

/** Returns whether the browser's data saver is on. */
export const isSavingData = () => connection?.saveData === true

/**
 * The returned function removes the listeners together, through one abort. `changed` isn't called
 * at the start, and can get the same type twice in a row.
 */
export function onNetworkChange(changed: (type: NetworkType) => void): () => void {
  const controller = new AbortController()
  const report = () => changed(networkType())
  for (const name of ['online', 'offline']) addEventListener(name, report, { signal: controller.signal })
  connection?.addEventListener('change', report, { signal: controller.signal })
  return () => controller.abort()
}
