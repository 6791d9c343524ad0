import type { Plugin } from 'vite'

/**
 * Lets the start picture show without waiting for the built styles. They keep their place in the head,
 * before those of the pages that load later; main.ts mounts the app once they are there.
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
