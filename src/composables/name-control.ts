import type { VNode } from 'vue'

/** Names what the kit leaves without a name: `<van-slider @vue:mounted="nameControl($event, '音量')" />`. */
export const nameControl = ({ el }: VNode, name: string) =>
  (el as HTMLElement).querySelector('input, [role="slider"]')?.setAttribute('aria-label', name)
