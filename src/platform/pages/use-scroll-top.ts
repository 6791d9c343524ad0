import { onBeforeUnmount, onMounted, ref, type Ref } from 'vue'

/** Returns the scroll position of the box around an element, in px. */
export function useScrollTop(element: Readonly<Ref<Element | null>>): Readonly<Ref<number>> {
  const top = ref(0)

  function updateTop({ target: box }: Event) {
    if (box instanceof Element && box.contains(element.value)) top.value = box.scrollTop
  }
  onMounted(() => addEventListener('scroll', updateTop, { capture: true, passive: true }))
  onBeforeUnmount(() => removeEventListener('scroll', updateTop, { capture: true }))
  return top
}
