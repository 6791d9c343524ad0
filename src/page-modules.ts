import type { Component } from 'vue'

export { pageTable } from './page-table'

/** All pages but the home page, by file. The list is long and the start doesn't need it: load it on demand. */
export const pageModules = import.meta.glob<{ default: Component }>(['./pages/**/*.vue', '!./pages/index.vue'])
