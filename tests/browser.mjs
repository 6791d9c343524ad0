import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

/** The first one is headless and twice as fast. To watch a test, set BROWSER_PATH to another one. */
const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
]

const isProgram = (path) => {
  try {
    accessSync(path, constants.X_OK)
    return true
  } catch {
    return false
  }
}

/**
 * Returns the installed browser: BROWSER_PATH, or the first one found on PATH. Without any, the test runner uses
 * its own.
 * @returns {string | undefined}
 */
export function findBrowser() {
  const folders = (process.env.PATH ?? '').split(delimiter)
  const candidates = names.flatMap((name) => folders.map((folder) => join(folder, name)))
  return process.env.BROWSER_PATH ?? candidates.find(isProgram)
}
