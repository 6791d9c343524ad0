import type { Component } from 'vue'

type Load = () => Promise<{ default: Component }>

let pages: Record<string, Load> = {}
let unbuilt: Load
const loaded = new Map<string, Component>()

/** `modules` by file path below src; `fallback` stands in for a page of the table without a file. */
export function setPageModules(modules: Record<string, Load>, fallback: Load) {
  pages = modules
  unbuilt = fallback
}

/** The page's component at once when it has been open before, so that nothing flashes. */
export const loadedPage = (path: string) => loaded.get(path)

export async function loadPage(path: string): Promise<Component> {
  const { default: component } = await (pages[`./${path}.vue`] ?? unbuilt)()
  loaded.set(path, component)
  return component
}
