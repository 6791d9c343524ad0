import { DynamicVisibility, type DynamicContent } from '@/types/dynamic'

export const visibilityTexts = {
  [DynamicVisibility.Public]: '公开可见',
  [DynamicVisibility.Fans]: '粉丝可见',
  [DynamicVisibility.Own]: '仅自己可见',
}

/** Returns whether other users can see the post on the home page. `isFan` is for followers of its author. */
export const isForOthers = ({ visible }: Pick<DynamicContent, 'visible'>, isFan: boolean) =>
  visible === DynamicVisibility.Public || (isFan && visible === DynamicVisibility.Fans)
