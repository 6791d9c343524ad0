import type { Plugin } from 'vite'

/** Puts the built styles behind the start picture, which then shows without waiting for them. */
export const splashFirst = (): Plugin => ({
  name: 'splash-first',
  transformIndexHtml: {
    order: 'post',
    handler: (html) =>
      html.replace(
        /\s*(<link rel="stylesheet"[^>]*>)([^]*)(\n\s*<\/body>)/,
        (_, link, between, end) => `${between}\n    ${link}${end}`,
      ),
  },
})
