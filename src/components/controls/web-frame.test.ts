/*
 * Mounts two frames with the same address, one packaged and one not, and sends them messages from
 * several origins. Both the source window and the origin decide whether a message is heard.
 */
import { expect, it, vi } from 'vitest'
import { createApp, h } from 'vue'
import WebFrame from './web-frame.vue'

const platform = 'https://platform.example'

it('accepts messages only from a trusted page in its frame, even after a redirect to the app’s own host', () => {
  const heard = vi.fn()
  const show = (isPackaged: boolean) => {
    const page = document.body.appendChild(document.createElement('div'))
    const props = { url: `${platform}/draw.html`, title: '抽奖', isPackaged, onMessage: heard }
    createApp(() => h(WebFrame, props)).mount(page)
    return page.querySelector('iframe')!.contentWindow
  }
  const [tool, stranger] = [show(true), show(false)]
  // The origin is also sent as the data, so the recorded calls tell which origins got through.
  const say = (source: Window | null, origin: string) =>
    dispatchEvent(new MessageEvent('message', { source, origin, data: origin }))

  say(tool, 'https://elsewhere.example')
  say(stranger, platform)
  // The app's own origin counts only when the message comes from the packaged frame.
  say(stranger, location.origin)
  say(window, location.origin)
  expect(heard).not.toHaveBeenCalled()
  say(tool, platform)
  say(tool, location.origin)
  expect(heard.mock.calls).toEqual([[platform], [location.origin]])
})
