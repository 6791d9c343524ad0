import { spawn } from 'node:child_process'
import { readdirSync } from 'node:fs'
import { availableParallelism, constants, setPriority, totalmem } from 'node:os'
import { join } from 'node:path'
import { PassThrough } from 'node:stream'
import { installBrowser } from './browser.mjs'
import { install } from './install.mjs'

const caches = 'node_modules/.cache'

const allChecks = [
  ['eslint', '.', '--cache', '--cache-location', `${caches}/eslint/`],
  ['prettier', '.', '--check', '--cache', '--log-level', 'warn'],
  ['vue-tsc', '--noEmit', '--incremental', '--tsBuildInfoFile', `${caches}/types.tsbuildinfo`],
  ['vitest', 'run', '--silent', 'passed-only'],
  ['playwright', 'test', '--reporter', 'dot'],
]

/** Returns the tests with this word in the name of their file or folder, in the singular or the plural. */
function testsOf(subject) {
  const word = new RegExp(`(?<![a-z])${subject}s?(?![a-z])`)
  const files = ['src', 'server', 'tests']
    .flatMap((folder) => readdirSync(folder, { recursive: true }).map((file) => join(folder, file)))
    .filter((file) => word.test(file))
  return [
    ['vitest', 'run', ...files.filter((file) => file.endsWith('.test.ts'))],
    ['playwright', 'test', ...files.filter((file) => file.endsWith('.spec.ts'))],
  ].filter(([, , file]) => file)
}

/** Starts a check, and buffers its output until it is read. */
function start([name, ...args]) {
  const child = spawn(join('node_modules', '.bin', name), args, {
    shell: process.platform === 'win32',
    env: { ...process.env, ...(process.stdout.isTTY && { FORCE_COLOR: '1' }) },
  })
  // The browser tests take longest and are often idle, so lint and type checks run beside them with a lower priority.
  if (child.pid && !['vitest', 'playwright'].includes(name))
    setPriority(child.pid, constants.priority.PRIORITY_BELOW_NORMAL)
  const output = new PassThrough({ highWaterMark: 2 ** 24 })
  child.stdout.pipe(output, { end: false })
  child.stderr.pipe(output, { end: false })
  child.on('close', () => output.end())
  return { name, child, output }
}

const subject = process.argv[2]
const checks = subject ? testsOf(subject) : allChecks
if (!checks.length) {
  console.error(`No test has the word "${subject}" in its name.`)
  process.exit(1)
}

install()
if (checks.some(([name]) => name === 'playwright')) installBrowser()
// The checks run in parallel, unless the machine is too small for the browser tests.
const isSmall = availableParallelism() < 4 || totalmem() < 8 * 2 ** 30
const runningChecks = isSmall ? [] : checks.map(start)
for (const [at, check] of checks.entries()) {
  const { name, child, output } = (runningChecks[at] ??= start(check))
  console.log(`\n${name}`)
  for await (const text of output) process.stdout.write(text)
  if (child.exitCode === 0) continue
  process.exitCode = 1
  break
}
// After a failure, stop the other checks.
for (const { child } of runningChecks) child.kill('SIGINT')
