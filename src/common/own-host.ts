/**
 * Returns whether a picture is on one of these hosts. A path without a host belongs to the first one. Pictures on other
 * hosts would reveal who looks at them.
 */
export function isOnHost(hosts: readonly string[], address: string): boolean {
  const originOf = (url: string) => new URL(url).origin
  try {
    const origin = originOf(/^[a-z]+:/i.test(address) ? address : hosts[0] + address)
    return hosts.some((host) => originOf(host) === origin)
  } catch {
    return false
  }
}
