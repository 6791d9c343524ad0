/*
 * Publishes videos and posts through the app's forms and checks that input outlives failures,
 * reloads and logins. The tests fill in a form, cause a disturbance such as an aborted upload, and
 * then look at what is still there. The last one follows a text further, from the editor into the
 * request and from there into the page that shows a post. Pictures and videos are handed over
 * through the browser's file chooser, so a test starts to listen for it before the tap that opens
 * it.
 */
import { readFileSync } from 'node:fs'
import { changeResponse, expect, logIn, picture, test } from './world.ts'

test('the upload of a video can be retried, and text and goods are kept', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/apps/find/user')
  await page.getByRole('button', { name: '发布', exact: true }).tap()
  await page.getByRole('button', { name: '发布短视频' }).tap()

  const text = page.getByRole('textbox')
  await text.fill('第一次下水')
  await page.getByRole('button', { name: '添加商品' }).tap()
  await page.getByRole('checkbox').first().tap()
  await page.getByRole('button', { name: '完成' }).tap()
  // Only the first upload is aborted, so the retry reaches the server. The route has to be in
  // place before a file is chosen.
  await page.route('**/films/upload?*', (route) => route.abort(), { times: 1 })
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', { name: '添加视频' }).tap(),
  ])
  // The path is relative to the working directory, so the tests have to be started in the
  // directory that contains the server folder.
  const film = { name: 'swim.mp4', mimeType: 'video/mp4', buffer: readFileSync('server/videos/walk-dog.mp4') }
  await chooser.setFiles(film)
  await page.getByRole('button', { name: '重新上传' }).tap()
  await expect(page.getByRole('button', { name: '更换视频' })).toBeVisible()
  await expect(text).toHaveText('第一次下水')

  await page.getByRole('button', { name: '发布短视频' }).tap()
  await page.getByRole('button', { name: '查看创作中心' }).tap()
  const post = page.getByRole('article').filter({ hasText: '第一次下水' })
  await expect(post).toContainText('转码中')
  // Until this request the new post is shown as being transcoded. The reload afterwards fetches
  // its new state, and the locator of the post is evaluated again on the new page.
  await page.request.post('/stand-in/hurry')
  await page.reload()
  await expect(post).not.toContainText('转码中')
  await post.getByRole('button', { name: '删除' }).tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(post).toBeHidden()
})

test('a post shows what is missing, and keeps its pictures and text during a reload', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/apps/find/user/add?type=want')
  const publish = page.getByRole('button', { name: '发布种草' })
  // The form reports one missing thing at a time: first pictures, then text, then goods.
  await publish.tap()
  await expect(page.getByRole('alert')).toHaveText('至少添加一张图片')
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', { name: '添加图片' }).tap(),
  ])
  await chooser.setFiles([picture('a.png'), picture('b.png')])
  await publish.tap()
  await expect(page.getByRole('alert')).toHaveText('请编辑种草详情~')
  await page.getByRole('textbox').fill('罐头一开盖就跑来了')
  // Registered before the reload, so that a question whether to leave the page is accepted and the
  // reload goes on.
  page.on('dialog', (dialog) => dialog.accept())
  await page.reload()
  await expect(page.getByRole('textbox')).toHaveText('罐头一开盖就跑来了')
  // The complaint about goods also proves that the pictures outlived the reload, since without
  // them the form would ask for a picture first.
  await publish.tap()
  await expect(page.getByRole('alert')).toHaveText('至少选择一个商品')
  await page.getByRole('checkbox').first().tap()
  await page.getByRole('button', { name: '完成' }).tap()
  await publish.tap()
  await expect(page.getByText('作品上传已成功')).toBeVisible()
})

test('the form keeps its input if the upload of a picture needs a login', async ({ page }) => {
  await page.goto('/pages/apps/find/user/add?type=want')
  await page.getByRole('textbox').fill('罐头一开盖就跑来了')
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', { name: '添加图片' }).tap(),
  ])
  await chooser.setFiles([picture('a.png'), picture('b.png')])
  await page.getByRole('button', { name: '去登录' }).tap()
  await page.getByRole('checkbox', { name: '同意协议' }).tap()
  await page.getByRole('button', { name: '本机号码一键登录' }).tap()
  // Both pictures have failed for lack of a login. The tap retries the first one, so one of the
  // two failures remains.
  await page.getByText('上传失败').first().tap()
  await expect(page.getByText('上传失败')).toHaveCount(1)
  await expect(page.getByRole('textbox')).toHaveText('罐头一开盖就跑来了')
})

test('a post looks the same as in the editor', async ({ page }) => {
  await logIn(page)
  await page.goto('/pages/apps/find/user/add?type=want')
  const editor = page.getByRole('textbox')
  // HTML that the editor produces after several taps on its tools.
  const link = `https://example.com/?${'from=park&'.repeat(16)}`
  // The content is set through the editor's own command instead of typing. Emitting an update lets
  // the form notice the change, and preserving whitespace keeps the doubled spaces that the
  // comparison below is about.
  await editor.evaluate(
    (box: Element & { editor?: { commands: { setContent: (...given: unknown[]) => unknown } } }, html) =>
      box.editor!.commands.setContent(html, { emitUpdate: true, parseOptions: { preserveWhitespace: true } }),
    [
      '<h3>今天  去公园</h3><p></p><p>  缩进的一行   和空格</p><p style="text-align: center">中间</p><p></p><p></p>',
      '<ul><li><p>猫粮</p><ul><li><p>鸡肉味</p></li></ul></li><li><p></p></li><li><p>玩具</p></li></ul><ol><li><p>先吃</p></li></ol>',
      '<p><span style="color: #ccc">红</span>  <strong>白</strong><em> 相间</em><br>(๑•̀ㅂ•́)و✧ (ﾟДﾟ) (´・ω・`) ಠ_ಠ مرحبا بكم. 2 ок</p>',
      '<p>换行<br></p><p><strong>又换行<br></strong></p><p>接着写</p>',
      '<blockquote><p>Walk the dog,  then rest. &lt;3 &amp;amp;</p></blockquote><pre><code>a\n  b</code></pre><hr>',
      ...Array.from({ length: 12 }, () => `<p><a href="${link}">${link}</a></p>`),
      `<p>${'🐱👨‍👩‍👧‍👦🏴󠁧󠁢󠁥󠁮󠁧󠁿👍🏽'.repeat(100)}</p><p>${'ラーメンをたべました'.repeat(150)}</p><p>${'。'.repeat(50)}</p>`,
      '<ul><li><p>最后</p></li></ul>',
    ].join(''),
  )
  await editor.press('Control+End')
  // A paste can't be typed, so the event is built by hand. The cells of a row are expected to be
  // joined by an em space.
  await editor.evaluate((box) => {
    const clipboardData = new DataTransfer()
    clipboardData.setData('text/html', '<table><tr><td>品名<td>单价<tr><td>罐头<td>12</table>')
    box.dispatchEvent(new ClipboardEvent('paste', { clipboardData, cancelable: true }))
  })
  await expect(editor).toContainText('品名\u2003单价')
  // Evens out non-breaking spaces and trailing blanks, which may differ between editor and post.
  // Line breaks within the text still count, because innerText reflects the layout.
  const wordsOf = (text: string) => text.replaceAll('\u00a0', ' ').trimEnd()
  const shown = wordsOf(await editor.innerText())

  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', { name: '添加图片' }).tap(),
  ])
  await chooser.setFiles([picture('a.png')])
  await page.getByRole('button', { name: '添加商品' }).tap()
  await page.getByRole('checkbox').first().tap()
  await page.getByRole('button', { name: '完成' }).tap()
  const sent = page.waitForRequest(/find\/addData$/)
  await page.getByRole('button', { name: '发布种草' }).tap()
  const { content } = (await sent).postDataJSON()

  // Puts the submitted content into the response for an existing post, so the test needn't find
  // out the id of the new one.
  await changeResponse(page, 'find/getDetails', (post) => ({ ...post, content }))
  await page.goto('/pages/apps/find/details/details?id=990')
  expect(wordsOf(await page.locator('.rich-text').first().innerText())).toBe(shown)
})
