const [, given = ''] = /^#launch=(.*)/.exec(location.hash) ?? []
let launchArguments = given

/** Returns the arguments that another app passed when it opened this one. Only the first call gets them. */
export function takeLaunchArguments(): { isapp?: unknown; path?: unknown } {
  const text = launchArguments
  launchArguments = ''
  try {
    return Object(JSON.parse(decodeURIComponent(text)))
  } catch {
    return {}
  }
}
