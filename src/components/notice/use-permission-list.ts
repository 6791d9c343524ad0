/*
 * Shows which phone settings notifications need and helps the user to turn them on. Loading picks
 * the guides for the phone's brand and adds a state to each through `withState`. `turnOn` then
 * either opens the settings and checks again, or asks the user, and `setState` puts the answer
 * into the list. When the scope ends, the list goes to the store, where the next `withState` finds
 * the user's answers.
 */
import { onScopeDispose } from 'vue'
import { getPermissionGuides, getPhoneBrands } from '@/api/notice'
import { useLoad } from '@/composables/use-load'
import { openAppSettings, permissionState } from '@/platform/permissions'
import { systemInfo } from '@/platform/system'
import { modal } from '@/platform/ui'
import { useVolumeKeys } from '@/platform/volume'
import { useApppermission } from '@/store/modules/apppermission'
import type { PermissionGuide, PermissionItem } from '@/types/notice'

/** The permissions whose system settings the app can open, by the phone's brand. */
const openablePermissions: Record<string, string[]> = {
  xiaomi: ['IgnoreBatteryOptimizations', 'RECEIVE_BOOT_COMPLETED', 'Notification'],
  oppo: ['RECEIVE_BOOT_COMPLETED'],
}

/**
 * A brand without an entry gives `false`.
 */
export const isOpenedDirectly = ({ brand, perm }: PermissionGuide) =>
  openablePermissions[brand.brand]?.includes(perm) ?? false

/** The phone settings that notifications of new messages need, and whether each is on. */
export function usePermissionList() {
  const rememberedStates = useApppermission()

  /**
   * Adds whether a permission is on. If the phone doesn't report it, the user's own answer counts until the app ends.
   */
  async function withState(guide: PermissionGuide): Promise<PermissionItem> {
    const state = await permissionState(guide.perm)
    const isunknow = state === 'unkown permission'
    const remembered = isunknow ? rememberedStates.list.find(({ id }) => id === guide.id) : undefined
    // A remembered `false` counts too, since `??` passes over only a missing answer. Without one,
    // an unknown state counts as off.
    return { ...guide, isunknow, isopen: remembered?.isopen ?? state === 'granted' }
  }

  const list = useLoad(async () => {
    const brands = await getPhoneBrands()
    const ownBrand = systemInfo().brand.toLowerCase()
    // The phone's brand is compared in lower case. An unlisted brand gets the guides of `other`,
    // and if that is missing too, the list is empty.
    const brand = brands.find(({ brand }) => brand === ownBrand) ?? brands.find(({ brand }) => brand === 'other')
    return brand ? Promise.all((await getPermissionGuides(brand.id)).map(withState)) : []
  })

  // Does nothing until the list has loaded. The changed item is a new object; the others stay as
  // they are.
  const setState = (perm: string, isopen: boolean) =>
    list.data && list.set(list.data.map((item) => (item.perm === perm ? { ...item, isopen } : item)))

  async function turnOn(item: PermissionItem) {
    if (item.isopen) return
    // `Notification` takes this way on every brand, not only on those in the table.
    if (item.perm === 'Notification' || isOpenedDirectly(item)) {
      await openAppSettings()
      setState(item.perm, (await withState(item)).isopen)
      return
    }
    const isOn = await modal({
      title: '确认',
      content: `确定已开启${item.name}权限？`,
      confirmText: '已开启',
      cancelText: '暂未开启',
    })
    if (isOn) setState(item.perm, true)
  }

  useVolumeKeys((isAudible) => setState('volume', isAudible))
  // Skipped if the list never loaded, so that earlier answers aren't overwritten with nothing.
  onScopeDispose(() => list.data && rememberedStates.update(list.data))

  return { list, turnOn }
}
