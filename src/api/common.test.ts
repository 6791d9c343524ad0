/*
 * Runs the token check and the file upload against stubbed network globals, so the request code
 * between them and `fetch` or `XMLHttpRequest` is exercised too. Table rows pair a reply or a kind
 * of storage with the expected outcome.
 */
import { expect, it, vi } from 'vitest'
import { storage } from '@/platform/storage'
import { checkToken, uploadFile } from './common'

// Code 1 alone doesn't make a token valid, since a refused token has it too: the message must be
// "ok". `Response.error()` has status 0, hence "unreached".
it.each([
  ['ok', new Response('{"code":1,"msg":"ok","data":null}'), 'valid'],
  ['a refused token', new Response('{"code":1,"msg":"请重新登录","data":null}'), 'invalid'],
  ['an ended session', new Response('{"code":401,"msg":"请登录后操作"}'), 'invalid'],
  ['a busy server', new Response('{"code":0,"msg":"服务繁忙"}'), 'unclear'],
  ['an error page', new Response('<h1>Bad Gateway</h1>', { status: 502 }), 'unclear'],
  ['a login page of a public WLAN', new Response('<h1>WLAN</h1>'), 'unclear'],
  ['a server error', new Response('{"code":0,"msg":"服务器开小差了"}', { status: 500 }), 'unclear'],
  ['no response', Response.error(), 'unreached'],
])('checks a token: %s', async (_, response, outcome) => {
  vi.stubGlobal('fetch', async () => response)
  expect(await checkToken('token')).toBe(outcome)
})

it.each([
  ['the platform’s own storage with the login token', 'local', [['token', 'secret']], []],
  ['other storages with their form fields', 'oss', [], ['', 'true']],
])('uploads a file to %s', async (_, storageName, expected, fields) => {
  storage.set('accessToken', 'secret')
  const target = {
    uploadurl: 'https://files.example/upload',
    storage: storageName,
    multipart: { acl: '', public: true },
  }
  // Answers the request for the upload target; the upload itself goes through the class below.
  vi.stubGlobal('fetch', async () => Response.json({ code: 1, msg: 'ok', data: target }))
  const headers: string[][] = []
  const forms: FormData[] = []
  vi.stubGlobal(
    'XMLHttpRequest',
    class {
      upload = {}
      status = 200
      responseText = JSON.stringify({ code: 1, msg: 'ok', data: { url: '/cat.png', fullurl: 'cdn/cat.png' } })
      onload = () => {}
      open() {}
      setRequestHeader = (...header: string[]) => headers.push(header)
      send(form: FormData) {
        forms.push(form)
        // Responds within `send`, so the handler has to be assigned before that call.
        this.onload()
      }
    },
  )
  expect(await uploadFile(new File([], 'cat.png'))).toEqual({ url: '/cat.png', fullurl: 'cdn/cat.png' })
  expect(headers).toEqual(expected)
  // Leaves out the last value, the file. The empty field must be kept, and `true` arrives as text.
  expect([...forms[0]!.values()].slice(0, -1)).toEqual(fields)
})
