import { onBeforeUnmount, onMounted, ref, type Ref } from 'vue'
import { scrollParent } from './scroll-parent'

/** How far the box around this element has scrolled, in pixels. */
export function useScrollTop(element: Readonly<Ref<Element | null>>): Readonly<Ref<number>> {
  const top = ref(0)
  let box: Element | null = null
  const follow = () => (top.value = box?.scrollTop ?? 0)

  onMounted(() => {
    box = element.value && scrollParent(element.value)
    box?.addEventListener('scroll', follow, { passive: true })
  })
  onBeforeUnmount(() => box?.removeEventListener('scroll', follow))
  return top
}
