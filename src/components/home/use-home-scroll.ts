import { computed, watch, type Ref } from 'vue'
import { onShow } from '@/platform/pages'
import { useScrollTop } from '@/platform/pages/use-scroll-top'

/** How the page and the columns of its services share the scrolling. */
export function useHomeScroll(banner: Readonly<Ref<HTMLElement | null>>) {
  const pagescrollTop = useScrollTop(banner)
  /** The page has moved far enough for the columns to scroll by themselves. */
  const isgoodsScroll = computed(() => pagescrollTop.value > 250)
  // The first choice of a category brings the services up; later ones leave the page where it is.
  let isUp = false

  function showGoods() {
    if (!isUp) banner.value?.scrollIntoView({ behavior: 'smooth', block: 'start' })
    isUp = true
  }

  watch(pagescrollTop, (top) => {
    if (top <= 100) isUp = false
  })
  onShow(() => {
    isUp = false
  })

  return { isgoodsScroll, showGoods }
}
