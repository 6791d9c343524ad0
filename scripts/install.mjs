import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'

/** Runs a program of the project. If it fails, this process exits, too. */
export function run(command, ...args) {
  const { status } = spawnSync(command, args, { stdio: 'inherit', shell: process.platform === 'win32' })
  if (status !== 0) process.exit(status ?? 1)
}

const packages = (lock) => (existsSync(lock) ? JSON.parse(readFileSync(lock, 'utf8')).packages : {})

/** Installs the packages of the lock file, unless they are installed already. */
export function install() {
  const installed = packages('node_modules/.package-lock.json')
  const isComplete = Object.entries(packages('package-lock.json')).every(
    ([path, { version, optional }]) => !path || optional || installed[path]?.version === version,
  )
  // Hides a warning about the linter, which asks for a newer Node.js than it needs.
  if (!isComplete) run('npm', 'ci', '--no-audit', '--no-fund', '--loglevel=error')
}
