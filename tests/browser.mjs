import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

/** The first one has no windows and takes half the time. To watch a test, name another one in BROWSER_PATH. */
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
 * The browser of this machine: the one that BROWSER_PATH names, or the first on PATH. Without any the test runner has
 * its own.
 * @returns {string | undefined}
 */
export function findBrowser() {
  const folders = (process.env.PATH ?? '').split(delimiter)
  const candidates = names.flatMap((name) => folders.map((folder) => join(folder, name)))
  return process.env.BROWSER_PATH ?? candidates.find(isProgram)
}
