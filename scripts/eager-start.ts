import type { Plugin } from 'vite'

/** Makes Chromium compile the whole start script while it loads, because nearly all of its functions run at once. */
export const eagerStart = (): Plugin => ({
  name: 'eager-start',
  generateBundle: {
    // Chromium only reads this comment in the first line, so no other plugin may write above it.
    order: 'post',
    handler(_, bundle) {
      for (const file of Object.values(bundle)) {
        if (file.type === 'chunk' && file.isEntry) file.code = `//# allFunctionsCalledOnLoad\n${file.code}`
      }
    },
  },
})
