// @vitest-environment node
import { expect, it } from 'vitest'
import { uploads } from '../base/uploads'
import { ask, here, sendFile, sendPicture } from '../test-world'

const page = '<!doctype html><script>alert(1)</script>'

it.each([
  ['a page', 'text/html', page],
  ['a page that also calls itself a picture', 'image/png;x, text/html', page],
  ['a page that calls itself a picture', 'image/png', page],
  ['a drawing, which can carry scripts', 'image/svg+xml', '<svg xmlns="http://www.w3.org/2000/svg"/>'],
  ['what is called like a part of the language', 'constructor', page],
])('takes no %s', async (_, type, content) => {
  const answer = await sendFile('v1/common/upload', new File([content], 'cat.png', { type }))
  expect(await answer.json()).toMatchObject({ code: 0, msg: '只能上传常见格式的图片和录音' })
})

it.each(['/uploads/service/feed.png', '/uploads/user/1/gone.gif', undefined])(
  'lets nothing run in a file that is opened by itself, such as %s',
  async (path) => {
    const file = await ask(`/cdn${path ?? (await sendPicture()).url}`)
    expect(file.headers.get('content-type')).toMatch(/^image\//)
    expect(file.headers.get('x-content-type-options')).toBe('nosniff')
    expect(file.headers.get('content-security-policy')).toContain("default-src 'none'")
  },
)

it('drops files of whoever has sent the most once they take too much room', () =>
  here(() => {
    const send = (user_id: number, name: string, megabytes: number) =>
      uploads().set(name, { user_id, file: { size: megabytes * 1024 * 1024 } as File })
    send(2, 'of another', 300)
    for (const name of ['first', 'second', 'third']) send(1, name, 300)
    expect([...uploads().keys()]).toEqual(['of another', 'second', 'third'])
  }))
