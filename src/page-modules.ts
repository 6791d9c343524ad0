import type { Component } from 'vue'

export { pageTable } from './page-table'

/**
 * All pages except the home page, by file. Import this module on demand: the list is long, and the app's start doesn't
 * need it.
 */
export const pageModules = import.meta.glob<{ default: Component }>(['./pages/**/*.vue', '!./pages/index.vue'])
