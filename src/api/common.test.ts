import { expect, it, vi } from 'vitest'
import { checkToken } from './common'

it.each([
  ['ok', new Response('{"code":1,"msg":"ok","data":null}'), true],
  ['a refused token', new Response('{"code":1,"msg":"请重新登录","data":null}'), false],
  ['an ended session', new Response('{"code":401,"msg":"请登录后操作"}'), false],
  ['a server that is too busy to say', new Response('{"code":0,"msg":"服务繁忙"}'), undefined],
  ['an error page', new Response('<h1>Bad Gateway</h1>', { status: 502 }), undefined],
  ['a page of somebody else', new Response('<h1>WLAN</h1>'), undefined],
  ['a server in trouble', new Response('{"code":0,"msg":"服务器开小差了"}', { status: 500 }), undefined],
])('reads %s', async (_, response, isValid) => {
  vi.stubGlobal('fetch', async () => response)
  expect(await checkToken('token')).toBe(isValid)
})
