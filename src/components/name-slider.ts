import type { VNode } from 'vue'

/** The kit's slider has no name of its own: `@vue:mounted="nameSlider($event, '音量')"`. */
export const nameSlider = ({ el }: VNode, name: string) =>
  (el as HTMLElement).querySelector('[role="slider"]')?.setAttribute('aria-label', name)
