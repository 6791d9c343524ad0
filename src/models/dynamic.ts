import { DynamicVisibility, type DynamicContent } from '@/types/dynamic'

export const visibilityTexts = {
  [DynamicVisibility.Public]: '公开可见',
  [DynamicVisibility.Fans]: '粉丝可见',
  [DynamicVisibility.Own]: '仅自己可见',
}

/** Whether others see it on its writer's home page: everybody, or whoever follows the writer. */
export const isForOthers = ({ visible }: Pick<DynamicContent, 'visible'>, isFan: boolean) =>
  visible === DynamicVisibility.Public || (isFan && visible === DynamicVisibility.Fans)
