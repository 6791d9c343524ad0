const [, given = ''] = /^#launch=(.*)/.exec(location.hash) ?? []
let launchArguments = given

/** Reads, once, what another app handed over when it opened this one. */
export function takeLaunchArguments(): { isapp?: unknown; path?: unknown } {
  const text = launchArguments
  launchArguments = ''
  try {
    return Object(JSON.parse(decodeURIComponent(text)))
  } catch {
    return {}
  }
}
