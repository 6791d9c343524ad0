import { expect, it } from 'vitest'
import { pageTable } from './page-table'

const sources = import.meta.glob<string>(['./**/*.{ts,vue}', '!./**/*.test.ts'], {
  query: '?raw',
  import: 'default',
  eager: true,
})

const paths = [...pageTable.keys()].map((path) => `/${path}`)

/** Addresses without their query; the last part may be written in by the code. */
const addressesIn = (source: string) => Array.from(source.matchAll(/['"`](\/pages\/[\w/-]*)/g), ([, path = '']) => path)

it('knows every page that the code opens', () => {
  const unknown = Object.entries(sources).flatMap(([file, source]) =>
    addressesIn(source)
      .filter((path) => !paths.some((known) => (path.endsWith('/') ? known.startsWith(path) : known === path)))
      .map((path) => `${file}: ${path}`),
  )
  expect(unknown).toEqual([])
})

it('is the list of all files in pages/', () => {
  const files = Object.keys(import.meta.glob('./pages/**/*.vue')).map((file) => file.slice(2, -4))
  expect(files.sort()).toEqual([...pageTable.keys()].sort())
})
