/*
 * Keeps one set of instructions for turning on notifications and hands it out for each known
 * brand. permissionGuides looks up the brand by id, gives an empty list for an unknown one, and
 * expands the compact steps into full records.
 */
import type { PermissionGuide } from '../../src/types/notice'

/** Instructions for the phone settings that notifications require, by phone brand. */

export const phoneBrands = ['xiaomi', 'oppo', 'other'].map((brand, at) => ({ id: at + 1, brand }))

type Guide = Pick<PermissionGuide, 'name' | 'perm'> & { steps: [desc: string, image: string][] }

/**
 * The place of a guide becomes part of its id, so new guides go to the end to keep the existing
 * ids.
 */
const guides: Guide[] = [
  {
    name: '通知权限',
    perm: 'Notification',
    steps: [
      ['1. 打开“设置”，进入“通知管理”', 'list'],
      ['2. 找到 Tovimo，打开“允许通知”', 'notification'],
    ],
  },
  {
    name: '媒体音量',
    perm: 'volume',
    steps: [['按音量键调高音量，才能听到新消息的提示音', 'volume']],
  },
  {
    name: '自启动',
    perm: 'RECEIVE_BOOT_COMPLETED',
    steps: [
      ['1. 打开“设置”，进入“应用管理”', 'list'],
      ['2. 找到 Tovimo，打开“自启动”', 'start'],
    ],
  },
  {
    name: '电池优化',
    perm: 'IgnoreBatteryOptimizations',
    steps: [
      ['1. 打开“设置”，进入“电池”', 'list'],
      ['2. 找到 Tovimo，选择“无限制”', 'battery'],
    ],
  },
]

export function permissionGuides(brandId: number): PermissionGuide[] {
  const brand = phoneBrands.find(({ id }) => id === brandId)
  if (!brand) return []
  // Brand 2 gets the ids 200 to 203.
  return guides.map(({ name, perm, steps }, at) => ({
    id: brandId * 100 + at,
    name,
    perm,
    brand: { brand: brand.brand },
    image_desc: steps.map(([desc, image]) => ({ desc, image: [`/uploads/phone-settings/${image}.png`] })),
  }))
}
