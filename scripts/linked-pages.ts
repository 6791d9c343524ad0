import type { Plugin, Rolldown } from 'vite'

/**
 * Writes into index.html which files a link from outside has to load: the list of all pages, and the files of the pages
 * in `paths`.
 */
export const linkedPages = (paths: string[]): Plugin => ({
  name: 'linked-pages',
  transformIndexHtml: {
    order: 'post',
    handler(html, { bundle = {} }) {
      const filesOf = (source: string) => {
        const files = new Set<string>()
        const visit = (file: Rolldown.OutputChunk) => {
          if (file.isEntry || files.has(file.fileName)) return
          for (const name of [file.fileName, ...(file.viteMetadata?.importedCss ?? [])]) files.add(name)
          for (const name of file.imports) visit(bundle[name] as Rolldown.OutputChunk)
        }
        for (const file of Object.values(bundle))
          if (file.type === 'chunk' && file.moduleIds.some((id) => id.endsWith(`/src/${source}`))) visit(file)
        return [...files].map((name) => `/${name}`)
      }
      const list = filesOf('page-modules.ts')
      const pages = paths.map((path) => [`/${path}`, filesOf(`${path}.vue`)])
      return html.replace('%LINKED%', JSON.stringify({ list, ...Object.fromEntries(pages) }))
    },
  },
})
