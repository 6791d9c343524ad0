import type { WebSocket } from 'ws'
import { refuse, type Input } from '../base/call'
import { passing } from '../base/passing'
import { state } from '../base/world'

/** The push company: phones by their client id, and the aliases under which the platform reaches them. */
interface Push {
  title: string
  content: string
  payload?: { url?: string }
}

const phones = state(() => new Map<string, WebSocket>())
const aliases = passing<string>()

export function phoneConnected(cid: string, socket: WebSocket) {
  phones().set(cid, socket)
  const open = phones()
  socket.on('close', () => {
    if (open.get(cid) === socket) open.delete(cid)
  })
}

/** Sends a notification to every phone that a user is logged in on. */
export function sendPush(userId: number, push: Push) {
  for (const [cid, socket] of phones()) {
    if (aliases.get(cid) === `user${userId}`) socket.send(JSON.stringify(push))
  }
}

/** The platform takes a phone off an alias that it no longer belongs to. */
export function unbindPhone(cid: string, alias: string) {
  if (aliases.get(cid) === alias) aliases.delete(cid)
}

export const pushFunctions = {
  geTuiPush(input: Input) {
    const action = input.text('action')
    for (const binding of input.records('list')) {
      const cid = binding.text('cid')
      const alias = binding.text('alias')
      if (!cid || !alias) refuse('缺少 cid 或 alias')
      if (action === 'cidBindAlias') aliases.set(cid, alias, Infinity)
      else if (action === 'unboundAlias') unbindPhone(cid, alias)
    }
  },
}
