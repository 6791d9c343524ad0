/*
 * Installs only what is absent: apt-get supplies the browser and font when the process is root and
 * apt-get exists, and Playwright's own installer steps in if there is still no browser.
 */
import { spawnSync } from 'node:child_process'
import { findBrowser } from '../tests/browser.mjs'
import { run } from './install.mjs'

/**
 * Gives undefined if the command can't be started, and an empty text if it prints nothing, so
 * callers test the result for truth.
 */
const outputOf = (command, ...args) => spawnSync(command, args, { encoding: 'utf8' }).stdout?.trim()

/** Installs Chromium and a Chinese font if they are missing. */
export function installBrowser() {
  const isDebian = process.getuid?.() === 0 && outputOf('apt-get', '--version')
  if (isDebian) {
    const missingPackages = [
      ...(findBrowser() ? [] : ['chromium-headless-shell']),
      ...(outputOf('fc-list', ':lang=zh') ? [] : ['fonts-noto-cjk']),
    ]
    if (missingPackages.length) {
      const options = {
        stdio: ['ignore', 'ignore', 'inherit'],
        env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
      }
      spawnSync('apt-get', ['update', '-qq'], options)
      spawnSync('apt-get', ['install', '-y', '-qq', '--no-install-recommends', ...missingPackages], options)
    }
  }
  // Playwright finds the browser that it installs.
  if (!findBrowser()) run('npx', 'playwright', 'install', 'chromium-headless-shell')
}
