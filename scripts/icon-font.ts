import { basename } from 'node:path'
import type { Plugin } from 'vite'

/** Moves Vant's icon font from the styles into a file of its own, so that it doesn't delay the first page. */
export const iconFont = (): Plugin => ({
  name: 'icon-font',
  generateBundle(_, bundle) {
    for (const file of Object.values(bundle)) {
      if (file.type !== 'asset' || !file.fileName.endsWith('.css')) continue
      file.source = String(file.source).replace(/url\(data:font\/woff2;[^,]*,([^)]+)\)[^;}]*/, (_, font: string) => {
        const id = this.emitFile({ type: 'asset', name: 'icons.woff2', source: Buffer.from(font, 'base64') })
        return `url(${basename(this.getFileName(id))})`
      })
    }
  },
})
