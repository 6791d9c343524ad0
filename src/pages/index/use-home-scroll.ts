import { onBeforeUnmount, onMounted, ref, type Ref } from 'vue'
import { onShow } from '@/platform/pages'
import { scrollParent } from '@/platform/pages/scroll-parent'

/** How the page and the columns of its services share the scrolling. */
export function useHomeScroll(banner: Readonly<Ref<HTMLElement | null>>) {
  /** The page has moved far enough for the columns to scroll by themselves. */
  const isgoodsScroll = ref(false)
  // The first choice of a category brings the services up; later ones leave the page where it is.
  let isUp = false
  let box: Element | null = null

  function wholePageScroll() {
    const top = box?.scrollTop ?? 0
    isgoodsScroll.value = top > 250
    if (top <= 100) isUp = false
  }

  function showGoods() {
    if (!isUp) banner.value?.scrollIntoView({ behavior: 'smooth', block: 'start' })
    isUp = true
  }

  onShow(() => {
    isUp = false
  })
  onMounted(() => {
    box = banner.value && scrollParent(banner.value)
    box?.addEventListener('scroll', wholePageScroll, { passive: true })
  })
  onBeforeUnmount(() => box?.removeEventListener('scroll', wholePageScroll))

  return { isgoodsScroll, showGoods }
}
