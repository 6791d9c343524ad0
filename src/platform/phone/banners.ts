/*
 * Keeps the list of phone messages on screen, newest first. The first message mounts the
 * component, which receives the same reactive list, so later additions and removals need no
 * further call.
 */
import { createApp, shallowReactive } from 'vue'
import type { PhoneMessage } from './inbox'
import PhoneBanners from './phone-banners.vue'

const SHOWN_FOR = 15_000

export interface Banner extends PhoneMessage {
  id: number
}

const banners = shallowReactive<Banner[]>([])
let lastId = 0
let isMounted = false

function remove(id: number) {
  const at = banners.findIndex((banner) => banner.id === id)
  // The timer and the component can both remove a banner. Without the check, the second removal
  // would call `splice(-1, 1)` and take away the oldest remaining one.
  if (at >= 0) banners.splice(at, 1)
}

function mountBanners() {
  isMounted = true
  const host = document.createElement('div')
  host.className = 'phone-inbox'
  document.getElementById('app')?.append(host)
  createApp(PhoneBanners, { banners, onClose: remove }).mount(host)
}

export function addBanner(message: PhoneMessage) {
  if (!isMounted) mountBanners()
  const id = ++lastId
  banners.unshift({ ...message, id })
  setTimeout(() => remove(id), SHOWN_FOR)
}
