/*
 * Runs `useUploads` against an upload function whose promises stay open until a test ends them by
 * file name. Tests send pictures, let the queued steps run with `settle`, then end uploads through
 * `server` in an order of their choice. This makes order, waiting, retry and cancelling observable
 * without a network.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { uploadFile } from '@/api/common'
import { chooseImages } from '@/platform/pictures'
import { useUploads } from './use-uploads'

vi.mock('@/api/common')
vi.mock('@/platform/pictures', () => ({ chooseImages: vi.fn(), compressImage: (file: File) => Promise.resolve(file) }))
vi.mock('@/platform/ui', () => ({ loading: () => () => undefined, toast: vi.fn() }))

const pictures = (...names: string[]) => names.map((name) => new File([name], name))

/** Lets the test decide whether the upload of a picture succeeds or fails. */
const server = { store: (_name: string) => {}, lose: (_name: string) => {} }

beforeEach(() => {
  // Keyed by file name, so a retry of `b` overwrites its rejected entry and `store('b')` then ends
  // the new attempt.
  const running = new Map<string, { resolve: (file: { url: string; fullurl: string }) => void; reject: () => void }>()
  vi.mocked(uploadFile).mockImplementation(
    ({ name }) => new Promise((resolve, reject) => running.set(name, { resolve, reject })),
  )
  server.store = (name) => running.get(name)?.resolve({ url: name, fullurl: `cdn/${name}` })
  server.lose = (name) => running.get(name)?.reject()
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
})

/**
 * A timer fires after pending promise callbacks. Without this wait, `uploadFile` wouldn't have
 * been called yet after `send`, and `server.store` would find no entry and do nothing.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve))

test('keeps the pictures in the order in which they were chosen, and reports each change', async () => {
  const changed = vi.fn()
  const uploads = useUploads({ onChange: changed })
  uploads.replace(['old'])
  uploads.send(pictures('a', 'b', 'c'))
  await settle()
  for (const name of ['b', 'c', 'a']) {
    server.store(name)
    await settle()
  }
  uploads.remove(uploads.items.value[0]!)
  // `a` is stored last but is listed before `b`, because `send` gave it its place at once.
  // Unfinished uploads are missing from the reported addresses.
  expect(changed.mock.calls.map(([urls]) => urls.join(' '))).toEqual([
    'old',
    'old cdn/b',
    'old cdn/b cdn/c',
    'old cdn/a cdn/b cdn/c',
    'cdn/a cdn/b cdn/c',
  ])
})

test('never adds more pictures than the form takes', async () => {
  const uploads = useUploads({ limit: () => 3 })
  uploads.replace(['old'])
  vi.mocked(chooseImages).mockResolvedValue(pictures('a', 'b', 'c', 'd'))
  await uploads.choose()
  // One of three places is taken, so two are requested. The mock still returns four, and `send`
  // drops the last two.
  expect(chooseImages).toHaveBeenCalledWith(expect.objectContaining({ count: 2 }))
  expect(uploads.items.value).toHaveLength(3)

  const single = useUploads({ limit: () => 1 })
  single.replace(['old'])
  await single.choose()
  expect(single.items.value).toMatchObject([{ state: 'sending' }])
})

test('waits for uploads under way, reports failed ones, and succeeds after a retry', async () => {
  const uploads = useUploads()
  uploads.send(pictures('a', 'b'))
  await settle()

  const early = vi.fn()
  const first = uploads.settled().then((isComplete) => (early(), isComplete))
  server.store('a')
  await settle()
  // `b` is still sending, so `isSending` hasn't changed and the wait goes on.
  expect(early).not.toHaveBeenCalled()
  server.lose('b')
  expect(await first).toBe(false)
  // The number is the position in the whole list, counted from 1: `b` has index 1.
  expect(uploads.errors.pictures?.text).toBe('第2张图片上传失败，请重试或删除')

  uploads.retry(uploads.items.value[1]!)
  await settle()
  const second = uploads.settled()
  server.store('b')
  expect(await second).toBe(true)
  expect(uploads.urls.value).toEqual(['cdn/a', 'cdn/b'])
})

test('cancels the uploads when the user leaves the form', async () => {
  const scope = effectScope()
  const uploads = scope.run(() => useUploads())!
  uploads.send(pictures('a'))
  await settle()
  const answer = uploads.settled()
  scope.stop()
  // Closing the scope empties the items, which ends the wait; the answer is false although no
  // upload failed.
  expect(await answer).toBe(false)
  expect(vi.mocked(uploadFile).mock.lastCall?.[1]?.signal?.aborted).toBe(true)
})
