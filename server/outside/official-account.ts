import { randomBytes } from 'node:crypto'
import { Hono } from 'hono'
import { html } from 'hono/html'
import { proofs } from '../base/proofs'
import { scannedPage } from './scanned-page'

/**
 * WeChat's page of the official account. Users scan its QR code to follow the account, and the platform is notified.
 */

const codes = proofs<() => void>(24 * 60)

/** Returns the text of a QR code for one user. `followed` is called when the user follows the account. */
export function followCode(followed: () => void, origin: string): string {
  const code = randomBytes(9).toString('base64url')
  return `${origin}/weixin/${codes.add(followed, code)}`
}

const page = (title: string, content: unknown) => scannedPage('微信', '#07c160', title, content)

export const weixin = new Hono()

weixin.get('/:code', ({ req, html: respond }) =>
  codes.get(req.param('code'))
    ? respond(
        page(
          'Tovimo',
          html`<p>全国上门宠物服务平台</p>
            <form method="post"><button>关注公众号</button></form>`,
        ),
      )
    : respond(page('二维码已失效', html`<p>请在 Tovimo 中重新打开</p>`), 410),
)

weixin.post('/:code', ({ req, html: respond }) => {
  const followed = codes.get(req.param('code'))
  if (!followed) return respond(page('二维码已失效', html`<p>请在 Tovimo 中重新打开</p>`), 410)
  followed()
  return respond(page('已关注', html`<p>请返回 Tovimo 查看</p>`))
})
