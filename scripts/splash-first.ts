import type { Plugin } from 'vite'

/**
 * Shows the splash screen before the built styles have loaded. The styles keep their place in the head, before those of
 * pages that load later. main.ts mounts the app once they are loaded.
 */
export const splashFirst = (): Plugin => ({
  name: 'splash-first',
  transformIndexHtml: {
    order: 'post',
    handler: (html, { path }) =>
      path === '/index.html'
        ? html.replace(
            /<link rel="stylesheet"([^>]*)>/,
            `<link rel="preload" as="style"$1><link rel="stylesheet"$1 media="print" onload="this.media='all'" onerror="this.media='all'">`,
          )
        : html,
  },
})
