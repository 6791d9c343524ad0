const [, given = ''] = /^#launch=(.*)/.exec(location.hash) ?? []
let launchArguments = given

/** What another app handed over when it opened this one; it is read once. */
export function takeLaunchArguments(): { isapp?: unknown; path?: unknown } {
  const text = launchArguments
  launchArguments = ''
  try {
    return Object(JSON.parse(decodeURIComponent(text)))
  } catch {
    return {}
  }
}
