import { spawnSync } from 'node:child_process'
import { findBrowser } from '../tests/browser.mjs'
import { run } from './install.mjs'

const tell = (command, ...args) => spawnSync(command, args, { encoding: 'utf8' }).stdout?.trim()

/** Gets the browser tests a Chromium where the machine has none, and letters for the Chinese that it shows. */
export function installBrowser() {
  const isDebian = process.getuid?.() === 0 && tell('apt-get', '--version')
  if (isDebian) {
    const missing = [
      ...(findBrowser() ? [] : ['chromium-headless-shell']),
      ...(tell('fc-list', ':lang=zh') ? [] : ['fonts-noto-cjk']),
    ]
    if (missing.length) {
      const options = {
        stdio: ['ignore', 'ignore', 'inherit'],
        env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
      }
      spawnSync('apt-get', ['update', '-qq'], options)
      spawnSync('apt-get', ['install', '-y', '-qq', '--no-install-recommends', ...missing], options)
    }
  }
  // The test runner finds its own by itself.
  if (!findBrowser()) run('npx', 'playwright', 'install', 'chromium-headless-shell')
}
