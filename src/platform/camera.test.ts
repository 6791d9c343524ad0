/*
 * Tests the camera preview with a mocked `getUserMedia` and a bare object as the video element.
 * Each test queues the streams or errors for successive openings, then checks which stream is in
 * use or whether its track was stopped.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { cameraPreview } from './camera'

const getUserMedia = vi.fn()
Object.assign(navigator, { mediaDevices: { getUserMedia } })

/**
 * The same track object is returned each time, so a test can read `isOn` after the preview has
 * stopped it.
 */
function film() {
  const track = { isOn: true, stop: () => (track.isOn = false) }
  return { track, getTracks: () => [track] }
}
const preview = () => cameraPreview({ play: async () => {} } as HTMLVideoElement)

beforeEach(() => getUserMedia.mockReset())

it('keeps its camera if switching to the other one fails', async () => {
  const again = film()
  // Three openings: the front camera, the failed back camera, and the front camera again as the
  // fallback.
  getUserMedia.mockResolvedValueOnce(film()).mockRejectedValueOnce(new Error('busy')).mockResolvedValueOnce(again)
  const camera = await preview()
  await expect(camera.switchCamera()).rejects.toThrow('没有可用的相机')
  expect(camera.stream).toBe(again)
  expect(getUserMedia.mock.calls.map(([{ video }]) => video.facingMode)).toEqual(['user', 'environment', 'user'])
})

it('releases a camera if its page closes before the first frame', async () => {
  const opened = film()
  getUserMedia.mockResolvedValueOnce(opened)
  const play = vi.fn().mockRejectedValue(new DOMException('The media was removed from the document', 'AbortError'))
  await expect(cameraPreview({ play } as unknown as HTMLVideoElement)).rejects.toThrow('removed')
  expect(opened.track.isOn).toBe(false)
})

it('releases a camera that opens after its page has closed', async () => {
  const late = film()
  getUserMedia.mockResolvedValueOnce(film()).mockResolvedValueOnce(late)
  const camera = await preview()
  const switching = camera.switchCamera()
  // Stopping comes before the second stream has arrived, so the preview has to release it on
  // arrival.
  camera.stop()
  await switching
  expect(late.track.isOn).toBe(false)
})
