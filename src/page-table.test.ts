/*
 * Checks the page table against the app's own code, which is loaded as raw text rather than run.
 * From the texts the tests derive the import graph, the type declarations and the calls that build
 * addresses, and compare these with the table's paths and settings. Matching is by regular
 * expression, so it depends on how the code is formatted. Failures list the offending files or
 * names, because each test expects an empty list or equal lists.
 */
import ts from 'typescript'
import { expect, it } from 'vitest'
import { pageTable } from './page-table'

const sources = import.meta.glob<string>(['./**/*.{ts,vue}', '!./**/*.test.ts'], {
  query: '?raw',
  import: 'default',
  eager: true,
})

const paths = [...pageTable.keys()]

/**
 * Returns the page paths in a source text, without their query. Paths that end with "/" or "_" may continue in the
 * code.
 */
const pathsIn = (source: string) => Array.from(source.matchAll(/['"`]\/?(pages\/[\w/-]*)/g), ([, path = '']) => path)

it('contains every page that the code opens', () => {
  const unknown = Object.entries(sources).flatMap(([file, source]) =>
    pathsIn(source)
      .filter((path) => !paths.some((known) => (/[/_]$/.test(path) ? known.startsWith(path) : known === path)))
      .map((path) => `${file}: ${path}`),
  )
  expect(unknown).toEqual([])
})

it('contains exactly the files in pages/', () => {
  const files = Object.keys(import.meta.glob('./pages/**/*.vue')).map((file) => file.slice(2, -4))
  expect(files.sort()).toEqual(paths.sort())
})

/** The files of the app that each file imports. */
const imports = new Map(
  Object.entries(sources).map(([file, source]) => [
    file,
    Array.from(source.matchAll(/(?:from|import\()\s*'([@.][^']+)'/g)).flatMap(([, name = '']) => {
      // `@/common/number` becomes `/common/number` and `./x` resolves against the importing file's
      // folder. The endings are then tried in turn until one is a key of `sources`; a name that
      // matches none is dropped.
      const { pathname } = new URL(name.replace('@', ''), new URL(file, 'file:'))
      return ['', '.ts', '/index.ts'].map((end) => `.${pathname}${end}`).find((path) => path in sources) ?? []
    }),
  ]),
)

/** Returns the page's own file and all files that it imports, directly or indirectly. */
function partsOf(page: string) {
  const parts = new Set([`./${page}.vue`])
  // Iterating a Set also visits the members added during the loop, so indirect imports are
  // followed, and circular ones end because duplicates are ignored.
  for (const file of parts) for (const part of imports.get(file)!) parts.add(part)
  return [...parts]
}

it('enables the pull-down refresh exactly on pages that handle it', () => {
  // The page's own file comes first in each list, which is why the first element can name the page
  // in the failure below.
  const pulled = paths.filter((page) => pageTable.get(page)!.enablePullDownRefresh).map(partsOf)
  const hooks = Object.keys(sources).filter((file) => /^ *onPullDownRefresh\(/m.test(sources[file]!))
  const isHeard = (parts: string[]) => parts.some((file) => hooks.includes(file))
  expect(pulled.filter((parts) => !isHeard(parts)).map(([page]) => page)).toEqual([])
  expect(hooks.filter((file) => !pulled.some((parts) => parts.includes(file)))).toEqual([])
})

/**
 * A declaration's text runs to the first line that starts with a closing brace or is empty. If two
 * files declare the same name, the later one wins.
 */
const declarations = new Map(
  Object.values(sources).flatMap((source) =>
    Array.from(source.matchAll(/^(?:export )?(?:interface|type) (\w+)(.*?)\n(?:}|$)/gms), ([, name, text]) => [
      name,
      text,
    ]),
  ) as [string, string][],
)

/** Returns the query values that a page and its parts use: each name with its type. */
function valuesOf(page: string) {
  // Type names inside the angle brackets are replaced by their declarations, one level deep, so
  // that the names and types of the values can be read from the text.
  const types = partsOf(page).flatMap((file) =>
    Array.from(sources[file]!.matchAll(/use(?:Page|Hall)<([^()]+)>\(/g), ([, type = '']) =>
      type.replace(/\b[A-Z]\w+/g, (name) => declarations.get(name) ?? ''),
    ),
  )
  return new Map(
    Array.from(types.join('\n').matchAll(/(\w+)\??: ([^;\n}]+)/g), ([, name = '', type = '']) => [name, type]),
  )
}

/** Returns a pattern of the paths that an expression may evaluate to. */
function pathsOf(path: ts.Expression): string {
  if (ts.isStringLiteralLike(path)) return path.text
  if (ts.isConditionalExpression(path)) return `${pathsOf(path.whenTrue)}|${pathsOf(path.whenFalse)}`
  if (!ts.isTemplateExpression(path)) return '.*'
  return path.head.text + path.templateSpans.map(({ literal }) => `.*${literal.text}`).join('')
}

/**
 * Tests the node before its children, so it finds the outermost call that comes first in the text.
 */
const firstCall = (node: ts.Node): ts.CallExpression | undefined =>
  ts.isCallExpression(node) ? node : ts.forEachChild(node, firstCall)

it('has only addresses whose query the page declares', () => {
  const known = paths.map((page) => ({ page, values: valuesOf(page) })).filter(({ values }) => values.size)
  const unknown = Object.entries(sources).flatMap(([file, source]) =>
    // An address that is appended to a host leaves the app, and may have other values.
    Array.from(source.matchAll(/(?<![\w.]|function |\+ )(address|pageAddress)\(/g)).flatMap(({ index }) => {
      // The text is parsed from the match to the end of the file, which makes the address call
      // itself the first call found.
      const [path, query] = firstCall(ts.createSourceFile('', source.slice(index), ts.ScriptTarget.Latest))!.arguments
      const pages = known.filter(({ page }) => new RegExp(`^(${pathsOf(path!)})$`).test(`/${page}`))
      if (!pages.length || !query || !ts.isObjectLiteralExpression(query)) return []
      return query.properties.flatMap((property) => {
        // Spreads have no name, and quoted or computed keys are skipped too.
        if (!property.name || !ts.isIdentifier(property.name)) return []
        const name = property.name.text
        const value = ts.isPropertyAssignment(property) ? property.initializer : undefined
        const word = value && ts.isStringLiteral(value) ? `'${value.text}'` : ''
        // An undeclared name fails. For a type `'a' | 'b'` the literal `'c'` fails, while a
        // variable passes, since its `word` is empty.
        const fits = (type = '') => type && (!type.includes("'") || type.includes(word))
        return pages.some(({ values }) => fits(values.get(name))) ? [] : `${file}: ${name} ${word}`
      })
    }),
  )
  expect(unknown).toEqual([])
})
