import { readdirSync, renameSync, rmSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vitest/config'
import { eagerStart } from './scripts/eager-start.ts'
import { iconFont } from './scripts/icon-font.ts'
import { rpx } from './scripts/rpx.ts'
import { splashFirst } from './scripts/splash-first.ts'
import { standIn } from './server/plugin.ts'

const packagedPages = readdirSync('hybrid/html', { recursive: true, encoding: 'utf8' })
  .filter((name) => name.endsWith('.html'))
  .map((name) => `hybrid/html/${name}`)
const pageCount = readdirSync('src/pages', { recursive: true }).filter((file) => String(file).endsWith('.vue')).length

/** An app that runs from here goes on while the next one is built, and then changes over. */
const aside = 'node_modules/.cache/dist'

/** The oldest browsers that the app is built for. Lint refuses what one of them lacks. */
const browsers = ['ios16.4', 'safari16.4', 'chrome111', 'firefox115']

export default defineConfig(({ command }) => ({
  plugins: [
    // Every component is written with the composition API, so the other one stays out of the build.
    vue({ features: { optionsAPI: false } }),
    // The kit's controls load where a template names them.
    components({ dts: false, dirs: [], resolvers: [VantResolver()] }),
    splashFirst(),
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
            // A page asks for few scripts: its own, and one with the controls that many share.
            codeSplitting: {
              groups: [
                { name: 'start', tags: ['$initial'] },
                // In one piece: the first page's pictures share the line with it.
                { name: 'background', test: /src\/(background|platform\/database)/ },
                { name: 'rich-text', test: /dompurify|components\/rich-/ },
                {
                  name: 'controls',
                  test: /node_modules|src\/(common|platform|helpers|components\/[^/]+$)/,
                  minShareCount: Math.ceil(pageCount / 12),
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
    // Each file has a world of its own here too, but not a process: the suite takes a third of the time.
    pool: 'vmThreads',
    // A worker that is alone would take all files into one world, as it does on two cores.
    maxWorkers: Math.max(2, availableParallelism() - 1),
    include: ['src/**/*.test.ts', 'server/**/*.test.ts'],
    restoreMocks: true,
    // Some tests draw hundreds of pictures, also on a machine that has other things to do.
    testTimeout: 60_000,
    hookTimeout: 60_000,
  },
}))
