import { availableParallelism } from 'node:os'
import { defineConfig } from '@playwright/test'
import { findBrowser } from './tests/browser.mjs'

const port = Number(process.env.PORT ?? 4173)
// The time zone of the tests and of their browsers.
process.env.TZ = 'Asia/Shanghai'

export default defineConfig({
  testDir: 'tests',
  fullyParallel: true,
  // A percentage would also count processors that this process can't use.
  workers: Math.max(1, Math.floor(availableParallelism() * 0.75)),
  forbidOnly: Boolean(process.env.CI),
  retries: process.env.CI ? 1 : 0,
  // Passing tests come near this limit only on a busy machine.
  timeout: 120_000,
  expect: { timeout: 30_000 },
  reporter: 'list',
  use: {
    baseURL: `http://localhost:${port}`,
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
    locale: 'zh-CN',
    contextOptions: { reducedMotion: 'reduce' },
    trace: 'on-first-retry',
    launchOptions: { executablePath: findBrowser() },
  },
  webServer: {
    // This works while another server runs from the same folder.
    command: 'npx vite build --logLevel warn && npx vite preview --bypass-lock',
    // With VITE_DEBUG the app logs an error for undeclared fields in a response, which fails the test.
    env: { PORT: String(port), TZ: 'UTC', VITE_DEBUG: 'true', NUMBERS_AS_TEXTS: '1' },
    port,
    // The build runs in parallel with the other checks.
    timeout: 600_000,
    reuseExistingServer: !process.env.CI,
  },
})
