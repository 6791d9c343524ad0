import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'

/** Runs a program of the project to its end; a failure ends this one too. */
export function run(command, ...args) {
  const { status } = spawnSync(command, args, { stdio: 'inherit', shell: process.platform === 'win32' })
  if (status !== 0) process.exit(status ?? 1)
}

const packages = (lock) => (existsSync(lock) ? JSON.parse(readFileSync(lock, 'utf8')).packages : {})

/** Installs what the lock file names, unless it is there already. */
export function install() {
  const installed = packages('node_modules/.package-lock.json')
  const isComplete = Object.entries(packages('package-lock.json')).every(
    ([path, { version, optional }]) => !path || optional || installed[path]?.version === version,
  )
  // Warnings are kept back: a part of the linter names a newer Node.js than it needs.
  if (!isComplete) run('npm', 'ci', '--no-audit', '--no-fund', '--loglevel=error')
}
