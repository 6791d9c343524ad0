import { simulateService } from './phone/simulate'
import { storage } from './storage'
import { systemInfo } from './system'

/* ---- notifications: the phone's setting for this app ---- */

type NotificationPermission = 'authorized' | 'denied' | 'notDetermined'

const NOTIFICATIONS = 'phone:notifications'

export const notificationPermission = () => storage.get<NotificationPermission>(NOTIFICATIONS) ?? 'notDetermined'

/** Opens the app's page in the system settings. Resolves when the user returns. */
export async function openAppSettings() {
  const isOn = notificationPermission() === 'authorized'
  const chosenState = await simulateService<NotificationPermission | undefined>({
    service: '系统设置',
    lines: [`Tovimo 的通知${isOn ? '已开启' : '未开启'}`, '定位、相机和麦克风的权限，请在浏览器的网站设置中更改。'],
    outcomes: isOn ? { 关闭通知: 'denied', 返回: undefined } : { 允许通知: 'authorized', 返回: undefined },
  })
  if (!chosenState) return
  storage.set(NOTIFICATIONS, chosenState)
  // With the browser's permission, notifications also appear while the app is in the background.
  if (chosenState === 'authorized' && 'Notification' in window) await Notification.requestPermission()
}

/* ---- permissions that the browser asks the user for ---- */

/** Android names of the permissions that also exist in browsers. */
type AskedPermission = 'ACCESS_FINE_LOCATION' | 'CAMERA' | 'RECORD_AUDIO'

const browserNames: Record<AskedPermission, string> = {
  ACCESS_FINE_LOCATION: 'geolocation',
  CAMERA: 'camera',
  RECORD_AUDIO: 'microphone',
}

/** Returns the state of a permission without asking the user. */
export async function browserPermission(permission: AskedPermission): Promise<PermissionState> {
  try {
    return (await navigator.permissions.query({ name: browserNames[permission] as PermissionName })).state
  } catch {
    return 'prompt'
  }
}

let areTipsOn = false
let lastDenied: AskedPermission | undefined

/** Makes the app explain each permission while the browser asks for it. */
export function startPermissionTips() {
  areTipsOn = true
}

/** Runs a function that makes the browser ask for a permission, and shows the app's explanation meanwhile. */
export async function withExplanation<Answer>(
  permission: AskedPermission,
  ask: () => Promise<Answer>,
): Promise<Answer> {
  if (!areTipsOn || (await browserPermission(permission)) !== 'prompt') return ask()
  const { showTip } = await import('./phone/tip')
  const hideTip = permission === lastDenied ? undefined : showTip(permission)
  try {
    return await ask()
  } finally {
    hideTip?.()
    // Huawei's store rejects apps that explain a permission again right after the user has denied it.
    const isDenied = (await browserPermission(permission)) === 'denied'
    lastDenied = isDenied && systemInfo().brand.toLowerCase() === 'huawei' ? permission : undefined
  }
}

/* ---- for the permission checklist ---- */

type PermissionAnswer =
  'granted' | 'denied' | 'restricted' | 'limited' | 'permanentlyDenied' | 'provisional' | 'unkown permission'

/** Returns the state of a permission by its Android name. */
export async function permissionState(name: string): Promise<PermissionAnswer> {
  if (name === 'Notification') return notificationPermission() === 'authorized' ? 'granted' : 'denied'
  if (!(name in browserNames)) return 'unkown permission'
  return (await browserPermission(name as AskedPermission)) === 'granted' ? 'granted' : 'denied'
}
