import { readdirSync, renameSync, rmSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vitest/config'
import { eagerStart } from './scripts/eager-start.ts'
import { iconFont } from './scripts/icon-font.ts'
import { linkedPages } from './scripts/linked-pages.ts'
import { rpx } from './scripts/rpx.ts'
import { sharedFiles } from './scripts/shared-files.ts'
import { splashFirst } from './scripts/splash-first.ts'
import { standIn } from './server/plugin.ts'
import { mainPages, pagesOfLinks } from './src/main-pages.ts'

const packagedPages = readdirSync('hybrid/html', { recursive: true, encoding: 'utf8' })
  .filter((name) => name.endsWith('.html'))
  .map((name) => `hybrid/html/${name}`)

const vant = VantResolver()
/** Imports each Vant component from its own file, so that the build knows what a page uses. */
const kit = (name: string) => {
  const control = vant.resolve(name)
  return control && { ...control, from: control.sideEffects!.replace('style/index', 'index.mjs') }
}

/**
 * The build is written to this folder first, and then replaces `dist`. A server that runs from `dist` keeps working
 * meanwhile.
 */
const aside = 'node_modules/.cache/dist'

/** The oldest supported browsers. Lint rejects features that one of them lacks. */
const browsers = ['ios16.4', 'safari16.4', 'chrome111', 'firefox115']

export default defineConfig(({ command }) => ({
  plugins: [
    // Builds Vue without its developer tools, whatever NODE_ENV is set to.
    { name: 'for-users', apply: 'build', config: () => void (process.env.NODE_ENV = 'production') },
    // All components use the composition API.
    vue({ features: { optionsAPI: false } }),
    // Imports Vant components automatically where a template uses them.
    components({ dts: false, dirs: [], resolvers: [kit] }),
    splashFirst(),
    linkedPages(pagesOfLinks),
    iconFont(),
    eagerStart(),
    standIn(),
  ],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  css: { postcss: { plugins: [rpx()] } },
  // Without discovery, opening a page for the first time doesn't reload the app.
  optimizeDeps: { noDiscovery: true, include: ['vue', 'pinia', 'leaflet'] },
  server: { port: Number(process.env.PORT ?? 5173), strictPort: true },
  preview: { port: Number(process.env.PORT ?? 5173), strictPort: true },
  build: { target: browsers, outDir: command === 'build' ? aside : 'dist' },
  // The packaged pages have a build of their own. If they shared files with the app, the app would start with many
  // small files.
  environments: {
    client: {
      build: {
        rolldownOptions: {
          output: {
            // Each page loads few scripts: its own, and some that it shares with other pages.
            codeSplitting: {
              groups: [
                { name: 'start', tags: ['$initial'] },
                // A single file, because it loads at the same time as the first page's pictures.
                { name: 'background', test: /src\/(background|platform\/(database|ui-kit))/ },
                {
                  debugName: 'shared',
                  ...sharedFiles(mainPages),
                  includeDependenciesRecursively: false,
                },
              ],
            },
          },
        },
      },
    },
    packaged: {
      consumer: 'client',
      optimizeDeps: { noDiscovery: true },
      build: { emptyOutDir: false, rolldownOptions: { input: packagedPages } },
    },
  },
  builder: {
    async buildApp({ environments, build }) {
      for (const name of ['client', 'packaged']) await build(environments[name]!)
      rmSync('dist', { recursive: true, force: true })
      renameSync(aside, 'dist')
    },
  },
  test: {
    environment: 'jsdom',
    // Isolated threads take a third of the time that processes take.
    pool: 'vmThreads',
    // With a single worker, as on two cores, the test files wouldn't be isolated.
    maxWorkers: Math.max(2, availableParallelism() - 1),
    include: ['src/**/*.test.ts', 'server/**/*.test.ts'],
    restoreMocks: true,
    // Some tests draw hundreds of pictures, which takes long on a busy machine.
    testTimeout: 60_000,
    hookTimeout: 60_000,
  },
}))
