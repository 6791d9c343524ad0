// Read before the page stack writes its own address over it.
const [, given = ''] = /^#launch=(.*)/.exec(location.hash) ?? []
let launchArguments = given

/** The text that another app handed over when it opened this one; it is read once. */
export function takeLaunchArguments(): string {
  const text = launchArguments
  launchArguments = ''
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}
