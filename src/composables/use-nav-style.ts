import { computed } from 'vue'
import { oss } from '@/common/images'
import { useCommon } from '@/store/modules/common'

/** Returns the header style that the platform has set for a page: the background, and whether the texts are light. */
export function useNavStyle(page: 'cart' | 'groups') {
  const common = useCommon()
  return computed(() => {
    const { [`${page}_font_color` as const]: font, [`${page}_nav_color` as const]: colour } = common.appStyle
    const image = common.appStyle[`${page}_nav_image`]
    return {
      background: image ? 'transparent' : colour || 'var(--ground)',
      light: font === 'light',
      style: { background: image && `url(${oss(image, 414, 0, 1, 'transparent', 'png')}) center / cover` },
    }
  })
}
