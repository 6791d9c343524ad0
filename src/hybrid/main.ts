import { createApp, type Component } from 'vue'
import '@/platform/press'

/**
 * The packaged pages, which the app shows in a frame: maps, the upload of videos, and the lucky draw. Each has its own
 * document below hybrid/html/.
 */

type Page = Promise<{ default: Component }>

const picker = () => import('./picker.vue')
const pages: Record<string, [load: () => Page, props?: Record<string, string>]> = {
  tmap: [picker, { company: 'tmap' }],
  bmap: [picker, { company: 'bmap' }],
  amap: [picker, { company: 'amap' }],
  map: [() => import('./map.vue')],
  upload: [() => import('./upload/upload.vue')],
  'lucky/index': [() => import('./lucky/draw.vue')],
  'lucky/lucky_grid': [() => import('./lucky/grid.vue')],
  // Shows nothing. Loads the map, so that it is in the cache when a page needs it.
  index: [() => import('@/components/map/map-view.vue')],
  'map_drive/tmap': [() => import('./drive/tmap.vue')],
  'map_drive/bmap': [() => import('./drive/bmap.vue')],
  'map_drive/amap': [() => import('./drive/amap.vue')],
}

const name = /hybrid\/html\/([\w/]+)/.exec(location.pathname)?.[1] ?? ''
const [load, props] = pages[name] ?? []
const page = await load?.()
if (page && name !== 'index') {
  // The app's styles have to load after those of Vant to override them.
  await import('@/styles/base.css')
  createApp(page.default, props).mount('#app')
}
