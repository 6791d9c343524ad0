import { DynamicVisibility, type DynamicContent } from '@/types/dynamic'

export const visibilityTexts = {
  [DynamicVisibility.Public]: '公开可见',
  [DynamicVisibility.Fans]: '粉丝可见',
  [DynamicVisibility.Own]: '仅自己可见',
}

/** Whether another user sees the post on its writer's home page. Some posts are for followers only. */
export const isForOthers = ({ visible }: Pick<DynamicContent, 'visible'>, isFan: boolean) =>
  visible === DynamicVisibility.Public || (isFan && visible === DynamicVisibility.Fans)
