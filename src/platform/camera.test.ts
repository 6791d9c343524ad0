import { beforeEach, expect, it, vi } from 'vitest'
import { cameraPreview } from './camera'

const getUserMedia = vi.fn()
Object.assign(navigator, { mediaDevices: { getUserMedia } })

function film() {
  const track = { isOn: true, stop: () => (track.isOn = false) }
  return { track, getTracks: () => [track] }
}
const preview = () => cameraPreview({ play: async () => {} } as HTMLVideoElement)

beforeEach(() => getUserMedia.mockReset())

it('stays with its camera when the other one fails', async () => {
  const again = film()
  getUserMedia.mockResolvedValueOnce(film()).mockRejectedValueOnce(new Error('busy')).mockResolvedValueOnce(again)
  const camera = await preview()
  await expect(camera.switchCamera()).rejects.toThrow('没有可用的相机')
  expect(camera.stream).toBe(again)
  expect(getUserMedia.mock.calls.map(([{ video }]) => video.facingMode)).toEqual(['user', 'environment', 'user'])
})

it('lets go of a camera whose page has closed before the first picture', async () => {
  const opened = film()
  getUserMedia.mockResolvedValueOnce(opened)
  const play = vi.fn().mockRejectedValue(new DOMException('The media was removed from the document', 'AbortError'))
  await expect(cameraPreview({ play } as unknown as HTMLVideoElement)).rejects.toThrow('removed')
  expect(opened.track.isOn).toBe(false)
})

it('lets go of a camera that opens too late', async () => {
  const late = film()
  getUserMedia.mockResolvedValueOnce(film()).mockResolvedValueOnce(late)
  const camera = await preview()
  const switching = camera.switchCamera()
  camera.stop()
  await switching
  expect(late.track.isOn).toBe(false)
})
