import { expect, it } from 'vitest'
import { pageTable } from './page-table'

const sources = import.meta.glob<string>(['./**/*.{ts,vue}', '!./**/*.test.ts'], {
  query: '?raw',
  import: 'default',
  eager: true,
})

const paths = [...pageTable.keys()]

/** Paths and addresses without their query; after "/" or "_" the code may write on. */
const pathsIn = (source: string) => Array.from(source.matchAll(/['"`]\/?(pages\/[\w/-]*)/g), ([, path = '']) => path)

it('knows every page that the code opens', () => {
  const unknown = Object.entries(sources).flatMap(([file, source]) =>
    pathsIn(source)
      .filter((path) => !paths.some((known) => (/[/_]$/.test(path) ? known.startsWith(path) : known === path)))
      .map((path) => `${file}: ${path}`),
  )
  expect(unknown).toEqual([])
})

it('is the list of all files in pages/', () => {
  const files = Object.keys(import.meta.glob('./pages/**/*.vue')).map((file) => file.slice(2, -4))
  expect(files.sort()).toEqual(paths.sort())
})
