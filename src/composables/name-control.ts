import type { VNode } from 'vue'

/** Adds the accessible name that Vant's control lacks: `<van-slider @vue:mounted="nameControl($event, '音量')" />`. */
export const nameControl = ({ el }: VNode, name: string) =>
  (el as HTMLElement).querySelector('input, [role="slider"]')?.setAttribute('aria-label', name)
