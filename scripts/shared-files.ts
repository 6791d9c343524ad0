import type { Rolldown } from 'vite'

/** Loading one more file takes as long as this many bytes of source code. */
const FILE = 25_000
/** The weight of a main page, which is opened more often than the others. */
const MAIN = 60

type InfoOf = (id: string) => Rolldown.ModuleInfo

interface SharedFile {
  bytes: number
  pages: Set<string>
  /** The files that are loaded with this one: itself, and those that its modules import. */
  loads: Set<SharedFile>
}

/** Groups the modules that pages share into files, so that each page loads few files and little unused code. */
export function sharedFiles(mainPages: string[]): Pick<Rolldown.CodeSplittingGroup, 'test' | 'name'> {
  const modules = new Set<string>()
  let names: Map<string, string> | undefined
  return {
    // `test` is called for all modules that no earlier group has taken, before the first call of `name`.
    test: (id) => Boolean(modules.add(id)),
    name: (id, context) => (names ??= assignFiles(modules, mainPages, (id) => context.getModuleInfo(id)!)).get(id),
  }
}

/** Returns the pages that use each module. Every module that is imported dynamically counts as a page. */
function findPages(modules: Set<string>, infoOf: InfoOf) {
  const pagesOf = new Map([...modules].map((id) => [id, new Set<string>()]))
  const visit = (id: string, page: string) => {
    const pages = pagesOf.get(id)
    if (!pages || pages.has(page)) return
    pages.add(page)
    for (const other of infoOf(id).importedIds) visit(other, page)
  }
  for (const id of modules) if (infoOf(id).dynamicImporters.length) visit(id, id)
  return pagesOf
}

/** Returns the file name of each module that several pages use. */
function assignFiles(modules: Set<string>, mainPages: string[], infoOf: InfoOf) {
  const pagesOf = findPages(modules, infoOf)
  // Modules that the same pages use stay together.
  const idsByPages = new Map<string, string[]>()
  for (const [id, pages] of pagesOf) {
    const key = [...pages].join()
    if (pages.size > 1) idsByPages.set(key, [...(idsByPages.get(key) ?? []), id])
  }

  const isMain = (page: string) => mainPages.some((path) => page.endsWith(`/${path}.vue`))
  const weights = new Map([...modules].map((id) => [id, isMain(id) ? MAIN : 1]))
  const weightOf = (pages: string[]) => pages.reduce((sum, page) => sum + weights.get(page)!, 0)
  /** Returns the unused bytes that the pages would load if they used the file, too. */
  const waste = (pages: Set<string>, { loads }: SharedFile) =>
    [...loads].reduce((sum, file) => sum + weightOf([...pages].filter((page) => !file.pages.has(page))) * file.bytes, 0)

  const files: SharedFile[] = []
  const fileOf = new Map<string, SharedFile>()
  // Modules of more pages come first, because they never import modules of fewer pages.
  for (const ids of [...idsByPages.values()].sort(([a], [b]) => pagesOf.get(b!)!.size - pagesOf.get(a!)!.size)) {
    const importedFiles = ids.flatMap((id) => infoOf(id).importedIds).flatMap((id) => fileOf.get(id) ?? [])
    const newFile: SharedFile = {
      bytes: ids.reduce((sum, id) => sum + infoOf(id).code!.length, 0),
      pages: pagesOf.get(ids[0]!)!,
      loads: new Set(importedFiles.flatMap(({ loads }) => [...loads])),
    }
    newFile.loads.add(newFile)

    let home = newFile
    let mostSaved = 0
    // Files may only import from earlier files, so that there are no circular imports.
    for (const file of files.slice(Math.max(0, ...importedFiles.map((file) => files.indexOf(file))))) {
      const requests = weightOf([...newFile.pages].filter((page) => file.pages.has(page)))
      const saved = requests * FILE - waste(newFile.pages, file) - waste(file.pages, newFile)
      if (saved > mostSaved) [home, mostSaved] = [file, saved]
    }
    if (home === newFile) files.push(newFile)
    else {
      home.bytes += newFile.bytes
      for (const file of newFile.loads) if (file !== newFile) home.loads.add(file)
      for (const file of home.loads) for (const page of newFile.pages) file.pages.add(page)
    }
    for (const id of ids) fileOf.set(id, home)
  }
  return new Map([...fileOf].map(([id, file]) => [id, `shared-${files.indexOf(file)}`]))
}
