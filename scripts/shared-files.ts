import type { Rolldown } from 'vite'

/** One more file costs as much time as so many bytes of source code. */
const FILE = 25_000
/** A main page counts as much as so many others, since it is opened more often. */
const MAIN = 60

type InfoOf = (id: string) => Rolldown.ModuleInfo

interface SharedFile {
  bytes: number
  pages: Set<string>
  /** The files that load with this one: itself, and those that its modules import. */
  loads: Set<SharedFile>
}

/** Puts modules that pages share into files: a page asks for few of them, and gets little that it doesn't use. */
export function sharedFiles(mainPages: string[]): Pick<Rolldown.CodeSplittingGroup, 'test' | 'name'> {
  const modules = new Set<string>()
  let names: Map<string, string> | undefined
  return {
    // Every module that no group before has taken is tested before the first is named.
    test: (id) => Boolean(modules.add(id)),
    name: (id, context) => (names ??= share(modules, mainPages, (id) => context.getModuleInfo(id)!)).get(id),
  }
}

/** The pages that use each module. A page is what loads on demand. */
function findPages(modules: Set<string>, infoOf: InfoOf) {
  const pagesOf = new Map([...modules].map((id) => [id, new Set<string>()]))
  const follow = (id: string, page: string) => {
    const pages = pagesOf.get(id)
    if (!pages || pages.has(page)) return
    pages.add(page)
    for (const other of infoOf(id).importedIds) follow(other, page)
  }
  for (const id of modules) if (infoOf(id).dynamicImporters.length) follow(id, id)
  return pagesOf
}

/** The name of its file for each module that several pages use. */
function share(modules: Set<string>, mainPages: string[], infoOf: InfoOf) {
  const pagesOf = findPages(modules, infoOf)
  // Modules of the same pages stay together.
  const idsByPages = new Map<string, string[]>()
  for (const [id, pages] of pagesOf) {
    const key = [...pages].join()
    if (pages.size > 1) idsByPages.set(key, [...(idsByPages.get(key) ?? []), id])
  }

  const isMain = (page: string) => mainPages.some((path) => page.endsWith(`/${path}.vue`))
  const weights = new Map([...modules].map((id) => [id, isMain(id) ? MAIN : 1]))
  const openings = (pages: string[]) => pages.reduce((sum, page) => sum + weights.get(page)!, 0)
  /** What the pages would load in vain if they used the file, too. */
  const waste = (pages: Set<string>, { loads }: SharedFile) =>
    [...loads].reduce((sum, file) => sum + openings([...pages].filter((page) => !file.pages.has(page))) * file.bytes, 0)

  const files: SharedFile[] = []
  const fileOf = new Map<string, SharedFile>()
  // Modules of more pages come first: they never import those of fewer.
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
    // Files import only from those before them, so that no two wait for each other.
    for (const file of files.slice(Math.max(0, ...importedFiles.map((file) => files.indexOf(file))))) {
      const requests = openings([...newFile.pages].filter((page) => file.pages.has(page)))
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
