/*
 * Checks when a form counts as sent and what follows, with the page functions and the
 * unsaved-input guard mocked. The tests script the answers of `send` and read the outcome from the
 * calls to `finishFlow` and `open`.
 */
import { expect, it, vi } from 'vitest'
import { finishFlow, open } from '@/platform/pages/index'
import { useSubmit } from './use-submit'

const page = vi.hoisted(() => ({ path: 'pages/form', isOnTop: (): boolean => true }))
vi.mock('@/platform/pages/index', () => ({ finishFlow: vi.fn(), open: vi.fn(), usePage: () => page }))
vi.mock('./use-unsaved', () => ({ useUnsaved: () => () => undefined }))

it('can send a form again after a failure, but not after a success', async () => {
  const send = vi.fn<() => Promise<string | undefined>>()
  const { submit, isSent } = useSubmit(() => ({}), send, { given: { done: 'comment' } })

  // The form is incomplete.
  send.mockResolvedValueOnce(undefined)
  await submit()
  send.mockRejectedValueOnce(new Error('offline'))
  await expect(submit()).rejects.toThrow('offline')
  expect(isSent.value).toBe(false)
  expect(finishFlow).not.toHaveBeenCalled()

  send.mockResolvedValue('/pages/success')
  await submit()
  await submit()
  // The incomplete, failed and successful attempts make three calls; the fourth `submit` finds
  // `isSent` true and skips `send`.
  expect(send).toHaveBeenCalledTimes(3)
  expect(finishFlow).toHaveBeenCalledWith('pages/form')
  expect(open).toHaveBeenCalledExactlyOnceWith('/pages/success', { done: 'comment' })
})

it('opens no page if the user has left the form meanwhile', async () => {
  vi.mocked(open).mockClear()
  // `useSubmit` takes `isOnTop` out of the page when called, so the replacement must come first.
  page.isOnTop = () => false
  await useSubmit(
    () => ({}),
    async () => '/pages/success',
  ).submit()
  expect(open).not.toHaveBeenCalled()
})
