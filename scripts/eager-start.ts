import type { Plugin } from 'vite'

/** Nearly all of the start script runs at once: Chromium compiles it while it loads, not function by function later. */
export const eagerStart = (): Plugin => ({
  name: 'eager-start',
  generateBundle: {
    // Chromium reads this note in the first line only, so nothing may be written above it later.
    order: 'post',
    handler(_, bundle) {
      for (const file of Object.values(bundle)) {
        if (file.type === 'chunk' && file.isEntry) file.code = `//# allFunctionsCalledOnLoad\n${file.code}`
      }
    },
  },
})
