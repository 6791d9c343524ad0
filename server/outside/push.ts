import { AsyncResource } from 'node:async_hooks'
import type { WebSocket } from 'ws'
import { refuse, type Input } from '../base/call'
import { expiringMap } from '../base/expiring-map'
import { state } from '../base/world'

/** The push service. It knows phones by their client id, and the platform addresses them by aliases. */

interface Push {
  title: string
  content: string
  payload?: { url?: string }
}

interface Phone {
  socket: WebSocket
  alias?: string
}

const phones = state(() => new Map<string, Phone>())
/** The aliases of disconnected phones. */
const awayAliases = expiringMap<string>()
/** The aliases of phones that haven't connected yet. Anybody can send any number of them. */
const expectedAliases = expiringMap<string>()

/** The maximum length of a client id and of an alias. */
const LONGEST = 64

export function phoneConnected(cid: string, socket: WebSocket) {
  const phone: Phone = { socket, alias: aliasOf(cid) }
  phones().set(cid, phone)
  expectedAliases.delete(cid)
  const leave = AsyncResource.bind(() => {
    if (phones().get(cid) !== phone) return
    phones().delete(cid)
    if (phone.alias) awayAliases.set(cid, phone.alias, Infinity)
    else awayAliases.delete(cid)
  })
  socket.on('close', leave)
}

function aliasOf(cid: string): string | undefined {
  const phone = phones().get(cid)
  return phone ? phone.alias : (expectedAliases.get(cid) ?? awayAliases.get(cid))
}

function setAlias(cid: string, alias?: string) {
  const phone = phones().get(cid)
  if (phone) phone.alias = alias
  else if (alias) expectedAliases.set(cid, alias, Infinity)
  else for (const aliases of [expectedAliases, awayAliases]) aliases.delete(cid)
}

/** Sends a notification to every phone on which the user is logged in. */
export function sendPush(userId: number, push: Push) {
  for (const { socket, alias } of phones().values()) {
    if (alias === `user${userId}`) socket.send(JSON.stringify(push))
  }
}

/** Removes an alias from a phone if the phone still has it. */
export function unbindPhone(cid: string, alias: string) {
  if (aliasOf(cid) === alias) setAlias(cid)
}

export const pushFunctions = {
  geTuiPush(input: Input) {
    const action = input.text('action')
    for (const binding of input.records('list')) {
      const cid = binding.text('cid', LONGEST)
      const alias = binding.text('alias', LONGEST)
      if (!cid || !alias) refuse('缺少 cid 或 alias')
      if (action === 'cidBindAlias') setAlias(cid, alias)
      else if (action === 'unboundAlias') unbindPhone(cid, alias)
    }
  },
}
