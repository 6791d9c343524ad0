import { permissionTip } from '../permission-tips'
import { showOverApp } from './over-app'
import PermissionTip from './permission-tip.vue'

/** Shows why the app wants a permission. Returns a function that closes the explanation. */
export function showTip(permission: string): (() => void) | undefined {
  const tip = permissionTip(permission)
  if (!tip) return undefined
  const [heading, description] = tip
  return showOverApp(PermissionTip, { heading, description })
}
