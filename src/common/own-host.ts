/**
 * Whether a picture lies on one of these hosts, the first of which is meant where its address names none. Any other
 * host would be told who looks at it.
 */
export function isFrom(hosts: readonly string[], address: string): boolean {
  const originOf = (url: string) => new URL(url).origin
  try {
    const origin = originOf(/^[a-z]+:/i.test(address) ? address : hosts[0] + address)
    return hosts.some((host) => originOf(host) === origin)
  } catch {
    return false
  }
}
