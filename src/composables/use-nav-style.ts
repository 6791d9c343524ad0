import { computed } from 'vue'
import { oss } from '@/common/images'
import { useCommon } from '@/store/modules/common'

/** What the platform gives the header of a page: the ground, and whether its texts are light. */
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
