import { TransformStream } from 'node:stream/web'
import { setImmediate } from 'node:timers/promises'
import { expect, it, vi } from 'vitest'
import { routes } from '../../server/app'

const modules = import.meta.glob<Record<string, unknown>>(['./*.ts', '!./*.test.ts'])

const own: Record<string | symbol, unknown> = {
  [Symbol.toPrimitive]: () => '1',
  [Symbol.iterator]: () => [].values(),
}
/** A value for any parameter of a call. */
const anything: unknown = new Proxy(() => anything, {
  get: (_, name) => (name === 'then' ? undefined : (own[name] ?? anything)),
})

it('the server has a route for each call', async () => {
  vi.stubGlobal('TransformStream', TransformStream)
  let asked: string[] = []
  vi.stubGlobal('fetch', async (url: string, { method = 'GET' } = {}) => {
    const { pathname } = new URL(url, location.href)
    if (pathname.startsWith('/api/')) asked.push(`${method} ${pathname.slice('/api'.length)}`)
    return Response.json({ code: 1, msg: 'ok', data: {} })
  })
  const unknown: string[] = []
  let known = 0
  for (const load of Object.values(modules)) {
    for (const call of Object.values(await load())) {
      if (typeof call !== 'function') continue
      asked = []
      // The first parameter of some calls is the name of a mall, or a kind of dispute.
      for (const first of [anything, 'integral', 'refund']) {
        // Only the requested address matters, not the result.
        await Promise.race([setImmediate(), (async () => call(first, anything, anything))().catch(() => {})])
      }
      if (asked.some((route) => routes.has(route))) known += 1
      else unknown.push(...asked)
    }
  }
  expect(unknown).toEqual([])
  expect(known).toBeGreaterThan(300)
})
