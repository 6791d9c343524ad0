/*
 * Drives the community pages in a browser: editing the channel list, opening one overlay at a
 * time, and going from a post or club to its own page and back. Both tests start afresh at
 * /pages/index_new. The first one ends by checking that the faults fixture has collected nothing
 * on the way.
 */
import { expect, test } from './world'

test('channels can be added and removed, and only one panel is open at a time', async ({ page, faults }) => {
  await page.goto('/pages/index_new')
  await page.getByRole('button', { name: '频道', exact: true }).click()
  const panel = page.locator('.channel-panel')
  const [mine, others] = [panel.locator('ul').first(), panel.locator('ul').last()]

  // Adding a channel works straight away, but the remove buttons stay hidden until 进入编辑 is
  // clicked. A channel that moves lands at the end of the other list, which is why last() finds
  // it.
  await expect(page.getByRole('button', { name: '移除同城' })).toBeHidden()
  await page.getByRole('button', { name: '添加露营' }).click()
  await expect(mine.locator('li').last()).toHaveText('露营')

  await page.getByRole('button', { name: '进入编辑' }).click()
  await page.getByRole('button', { name: '移除同城' }).click()
  await expect(others.locator('li').last()).toHaveText('同城')
  await page.getByRole('button', { name: '添加同城' }).click()
  await expect(mine.locator('li').last()).toHaveText('同城')

  await page.getByRole('button', { name: '发布', exact: true }).first().click()
  await expect(panel).toBeHidden()
  await expect(page.getByText('扫一扫')).toBeVisible()
  // Playwright would click the centre of the mask without a position.
  await page.locator('.community-mask').click({ position: { x: 300, y: 700 } })
  await expect(page.getByText('扫一扫')).toBeHidden()

  await page.getByRole('button', { name: '频道', exact: true }).click()
  await page.getByRole('button', { name: '话题' }).click()
  await expect(page.locator('.community-mask')).toBeHidden()
  expect(faults).toEqual([])
})

test('each kind of post opens its own page, and the section is kept on the way back', async ({ page }) => {
  await page.goto('/pages/index_new')
  await page
    .getByRole('button', { name: /周末遛狗路线.*阿布/ })
    .first()
    .click()
  await expect(page).toHaveURL(/tvm-find\/videodetail$/)
  await page.goBack()
  await page.getByRole('button', { name: '话题' }).click()
  await page.getByRole('button', { name: '搞笑激萌' }).click()
  await expect(page.getByText('4215人参与1')).toHaveCount(3)
  await page.getByRole('button', { name: '圈子' }).click()
  await page
    .getByRole('button', { name: /一起吸猫俱乐部/ })
    .first()
    .click()
  await expect(page).toHaveURL(/tvm-find\/club\/detail$/)
  await page.goBack()
  // The clubs are listed again without another click on 圈子.
  await expect(page.getByRole('button', { name: /一起吸猫俱乐部/ })).toHaveCount(5)
})
