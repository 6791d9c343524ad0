/*
 * Runs the speech store from fetching its keys to emitting the text, against a fake `fetch` and
 * with request logging on.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { events } from '@/common/events'
import { $api } from '@/common/request/request'
import { useBaiduAi } from './baidu_ai'

it('recognises a recording, and never logs the secret key', async () => {
  setActivePinia(createPinia())
  $api.setConfig({ debug: true })
  const logged = vi.spyOn(console, 'info').mockImplementation(() => {})
  // The first entry whose fragment occurs in the URL answers, so the token and the text arrive
  // only if the previous answer's value was passed on.
  const answers: [path: string, answer: unknown][] = [
    ['/speechrecognition/', { code: 1, msg: 'ok', data: [{ apikey: 'app', secretkey: 'hush' }] }],
    ['client_secret=hush', { access_token: 'token-1' }],
    ['token=token-1', { result: ['早晚各喂一次', '早晚各为一次'] }],
  ]
  const fetch = async (url: string) => new Response(JSON.stringify(answers.find(([path]) => url.includes(path))?.[1]))
  vi.stubGlobal('fetch', fetch)
  const heard = vi.fn()
  events.on('vioceResult', heard)

  const speech = useBaiduAi()
  await speech.getlist()
  await speech.soundReco(new Blob(['pcm']))
  expect(heard.mock.calls).toEqual([['早晚各喂一次']])
  // Shows that requests were logged at all; with an empty log, the next check would prove nothing.
  expect(JSON.stringify(logged.mock.calls)).toContain('speechrecognition')
  expect(JSON.stringify(logged.mock.calls)).not.toContain('hush')
})
