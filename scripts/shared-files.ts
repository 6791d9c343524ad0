import type { Rolldown } from 'vite'

/** So much source code, in bytes, comes in the time that one more file costs. */
const FILE = 25_000
/** A main page is opened as often as so many others. */
const MAIN = 60

interface SharedFile {
  bytes: number
  pages: Set<string>
  /** The files that come with it, since its modules import theirs. */
  needs: Set<SharedFile>
}

/** Puts modules that pages share into files: a page asks for few of them, and gets little that it doesn't use. */
export function sharedFiles(mainPages: string[]): Pick<Rolldown.CodeSplittingGroup, 'test' | 'name'> {
  const modules = new Set<string>()
  let files: Map<string, SharedFile> | undefined
  return {
    // Every module that no group before has taken is tested before the first is named.
    test: (id) => Boolean(modules.add(id)),
    name(id, context) {
      files ??= share(modules, mainPages, (id) => context.getModuleInfo(id)!)
      const file = files.get(id)
      return file && `shared-${[...new Set(files.values())].indexOf(file)}`
    },
  }
}

function share(modules: Set<string>, mainPages: string[], infoOf: (id: string) => Rolldown.ModuleInfo) {
  const importsOf = (id: string) => infoOf(id).importedIds.filter((other) => modules.has(other))
  const pagesOf = new Map<string, Set<string>>()
  const follow = (id: string, page: string) => {
    const pages = pagesOf.get(id) ?? new Set()
    if (pages.has(page)) return
    pagesOf.set(id, pages.add(page))
    for (const other of importsOf(id)) follow(other, page)
  }
  for (const id of modules) if (infoOf(id).dynamicImporters.length) follow(id, id)
  const isMain = (page: string) => mainPages.some((path) => page.endsWith(`/${path}.vue`))
  const weights = new Map([...pagesOf.keys()].map((id) => [id, isMain(id) ? MAIN : 1]))

  // Modules of the same pages stay together.
  const parts = new Map<string, string[]>()
  for (const [id, pages] of pagesOf) {
    const key = [...pages].join()
    if (pages.size > 1) parts.set(key, [...(parts.get(key) ?? []), id])
  }

  const openings = (pages: Set<string>, without: Set<string>) =>
    [...pages].reduce((sum, page) => (without.has(page) ? sum : sum + weights.get(page)!), 0)
  /** What the pages would load in vain if they needed the file, too. */
  const waste = (file: SharedFile, pages: Set<string>) =>
    [file, ...file.needs].reduce((sum, each) => sum + openings(pages, each.pages) * each.bytes, 0)

  const fileOf = new Map<string, SharedFile>()
  const files: SharedFile[] = []
  // Modules of more pages come first: they never import those of fewer.
  for (const ids of [...parts.values()].sort(([a], [b]) => pagesOf.get(b!)!.size - pagesOf.get(a!)!.size)) {
    const imported = ids.flatMap(importsOf).flatMap((id) => fileOf.get(id) ?? [])
    const part: SharedFile = {
      bytes: ids.reduce((sum, id) => sum + infoOf(id).code!.length, 0),
      pages: new Set(pagesOf.get(ids[0]!)),
      needs: new Set(imported.flatMap((file) => [file, ...file.needs])),
    }
    let home = part
    let most = 0
    // Files need only those before them, so that no two wait for each other.
    for (const file of files.slice(Math.max(0, ...imported.map((file) => files.indexOf(file))))) {
      const requests = openings(part.pages, new Set()) - openings(part.pages, file.pages)
      const saved = requests * FILE - waste(file, part.pages) - waste(part, file.pages)
      if (saved > most) [home, most] = [file, saved]
    }
    if (home === part) files.push(part)
    else {
      home.bytes += part.bytes
      for (const file of part.needs) if (file !== home) home.needs.add(file)
      for (const file of [home, ...home.needs]) for (const page of part.pages) file.pages.add(page)
    }
    for (const id of ids) fileOf.set(id, home)
  }
  return fileOf
}
