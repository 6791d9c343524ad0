import type { Component } from 'vue'

type Load = (path: string) => Promise<{ default: Component }>

let load: Load
let loaded = new Map<string, Component>()

/** `ready` are the pages that were loaded with the app's start; `others` loads any other page. */
export function setPages(ready: Record<string, Component>, others: Load) {
  loaded = new Map(Object.entries(ready))
  load = others
}

/** Returns the component of a page that was open before, so that it renders without a flash. */
export const loadedPage = (path: string) => loaded.get(path)

export async function loadPage(path: string): Promise<Component> {
  const { default: component } = await load(path)
  loaded.set(path, component)
  return component
}
