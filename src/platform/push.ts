import { config } from '@/config'
import { callFunction } from './cloud'
import { notificationPermission } from './permissions'
import { showPhoneMessage } from './phone/inbox'
import { deviceId } from './system'

export interface Push {
  title: string
  content: string
  payload?: { url?: string }
}

interface PushHandlers {
  /** Called when a push arrives while the app is in the foreground. */
  receive?: (push: Push) => void
  /** Called when the user taps a notification. */
  click?: (push: Push) => void
}

const handlers = new Set<PushHandlers>()
const notifyHandlers = (kind: keyof PushHandlers, push: Push) => handlers.forEach((handler) => handler[kind]?.(push))

let isConnected = false

/** Connects to the push service, and reconnects after a drop. */
function connect(cid: string) {
  isConnected = true
  const socket = new WebSocket(`${config.pushurl}?cid=${cid}`)
  socket.onmessage = ({ data }) => {
    const push = JSON.parse(data as string) as Push
    // While the app is in the background, the system shows the push.
    if (document.visibilityState === 'visible') notifyHandlers('receive', push)
    else localNotification(push)
  }
  socket.onclose = () => setTimeout(() => connect(cid), 30_000)
}

/** Returns this phone's id at the push service. */
export async function pushClientId(): Promise<string> {
  const cid = deviceId()
  if (!isConnected) connect(cid)
  return cid
}

export function onPush(handler: PushHandlers): () => void {
  handlers.add(handler)
  return () => handlers.delete(handler)
}

/** Shows a notification if the user has allowed that. */
export function localNotification(push: Push) {
  if (notificationPermission() !== 'authorized') return
  const open = () => notifyHandlers('click', push)
  if (document.visibilityState === 'visible' || !showBySystem(push, open)) {
    void showPhoneMessage({ from: 'Tovimo', title: push.title, text: push.content, open })
  }
}

function showBySystem({ title, content }: Push, open: () => void): boolean {
  try {
    if (Notification.permission !== 'granted') return false
    new Notification(title, { body: content }).onclick = () => {
      window.focus()
      open()
    }
    return true
  } catch {
    // Mobile browsers only allow notifications from service workers.
    return false
  }
}

/** Sets the number on the app's icon; 0 removes it. */
export const setBadge = (count: number) => void navigator.setAppBadge?.(count).catch(() => undefined)

const sendAlias = async (action: string, alias: string) =>
  callFunction('geTuiPush', { action, list: [{ cid: await pushClientId(), alias }] })

/** Makes this phone receive the pushes for an alias. */
export const bindAlias = (alias: string) => sendAlias('cidBindAlias', alias)
export const unbindAlias = (alias: string) => sendAlias('unboundAlias', alias)
