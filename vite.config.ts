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
/** Each of the kit's controls from its own file, which tells the build what a page uses. */
const kit = (name: string) => {
  const control = vant.resolve(name)
  return control && { ...control, from: control.sideEffects!.replace('style/index', 'index.mjs') }
}

/** The build goes to this folder first. An app that runs from here goes on meanwhile, and then changes over. */
const aside = 'node_modules/.cache/dist'

/** The oldest browsers that the app is built for. Lint refuses what one of them lacks. */
const browsers = ['ios16.4', 'safari16.4', 'chrome111', 'firefox115']

export default defineConfig(({ command }) => ({
  plugins: [
    // Whatever NODE_ENV this machine has set: users get Vue without its tools for developers.
    { name: 'for-users', apply: 'build', config: () => void (process.env.NODE_ENV = 'production') },
    // Every component is written with the composition API, so the other one stays out of the build.
    vue({ features: { optionsAPI: false } }),
    // The kit's controls load where a template names them.
    components({ dts: false, dirs: [], resolvers: [kit] }),
    splashFirst(),
    linkedPages(pagesOfLinks),
    iconFont(),
    eagerStart(),
    standIn(),
  ],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  css: { postcss: { plugins: [rpx()] } },
  // Nothing is bundled on discovery, so that a page opened for the first time doesn't reload the app.
  optimizeDeps: { noDiscovery: true, include: ['vue', 'pinia', 'leaflet'] },
  server: { port: Number(process.env.PORT ?? 5173), strictPort: true },
  preview: { port: Number(process.env.PORT ?? 5173), strictPort: true },
  build: { target: browsers, outDir: command === 'build' ? aside : 'dist' },
  // The packaged pages are built for themselves: sharing files with them, the app would start in many small pieces.
  environments: {
    client: {
      build: {
        rolldownOptions: {
          output: {
            // A page asks for few scripts: its own, and those that it shares with others.
            codeSplitting: {
              groups: [
                { name: 'start', tags: ['$initial'] },
                // A single file, since it loads while the first page's pictures do.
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
    // Files run in worlds of their own, but in threads and not in processes, which takes a third of the time.
    pool: 'vmThreads',
    // A single worker would run all files in one world, as it would on two cores.
    maxWorkers: Math.max(2, availableParallelism() - 1),
    include: ['src/**/*.test.ts', 'server/**/*.test.ts'],
    restoreMocks: true,
    // Some tests draw hundreds of pictures, also on a machine that has other things to do.
    testTimeout: 60_000,
    hookTimeout: 60_000,
  },
}))
