/*
 * Takes a pet through its whole life in the app, from the empty form to its deletion, and checks
 * what is sent when a pet is saved. Requests are aborted, held or altered on their way, so that
 * the form has to cope with a failed save, a failed upload and a double tap. The steps of the
 * first test depend on each other, since the pet that it adds is the one that it edits and
 * deletes.
 */
import type { Page } from '@playwright/test'
import { expect, logIn, people, swipeLeft, test } from './world.ts'

async function choosePicture(page: Page, button: string) {
  // The wait for the file chooser has to start together with the tap, as the event could otherwise
  // be over before anyone listens.
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', { name: button }).tap(),
  ])
  // A screenshot of the page serves as the picture, so no image file is needed.
  await chooser.setFiles({ name: 'cat.png', mimeType: 'image/png', buffer: await page.screenshot() })
  await page.getByRole('button', { name: '完成' }).tap()
}

test('a user adds, edits and deletes a pet', async ({ page, faults }) => {
  await logIn(page, people.chenmo)
  await page.goto('/pages/user/pet/list')
  await page.getByRole('button', { name: '添加宠物' }).tap()

  const save = page.getByRole('button', { name: '保存' })
  await save.tap()
  await expect(page.getByRole('alert')).toHaveText('请上传头像')
  await choosePicture(page, '点击上传头像')
  await page.getByPlaceholder('请输入昵称').fill('汤圆')
  await page.getByText('宠物种类').tap()
  await page.getByRole('button', { name: '猫', exact: true }).tap()
  await page.getByPlaceholder('请输入品种').fill('布偶猫')
  await save.tap()
  await expect(page.getByRole('alert')).toHaveText('请填写宠物体重')
  await page.getByPlaceholder('请输入体重').fill('约4公斤')

  // The network fails, and the form keeps its input.
  let sent = 0
  // The counter is read before it is raised: the first request sees 0 and is aborted, later ones
  // see 1 or more and pass.
  await page.route('**/rededa.templateinfo/add', (route) => (sent++ ? route.continue() : route.abort()))
  await save.tap()
  await expect(page.getByText('网络异常')).toBeVisible()
  await expect(page.getByPlaceholder('请输入品种')).toHaveValue('布偶猫')
  await save.dblclick()
  await expect(page).toHaveURL('/pages/user/pet/list')
  const row = page.locator('.pet-row', { hasText: '汤圆' })
  await expect(row).toHaveCount(1)
  await expect(row).toContainText('未知年龄')
  // One aborted request and one successful one make two. A third would mean that the double click
  // has saved the pet twice.
  expect(sent).toBe(2)

  await row.getByRole('button', { name: '修改汤圆' }).tap()
  await expect(page.getByPlaceholder('请输入体重')).toHaveValue('约4公斤')
  await page.getByPlaceholder('请输入宠物简介').fill('爱睡觉')
  // The upload of the new picture fails, and the old picture stays.
  await page.route('**/common/upload', (route) => route.abort())
  await choosePicture(page, '点击更换头像')
  await expect(page.getByRole('button', { name: '保留原头像' })).toBeVisible()
  // The request is held until the check is done, so the form is examined while the saving is still
  // under way.
  await page.route('**/rededa.templateinfo/edit', async (route) => {
    await expect(page.locator('.pet-form')).toHaveAttribute('inert')
    await route.continue()
  })
  await save.tap()
  await expect(page.getByText('已保存，新头像没有上传成功')).toBeVisible()
  await expect(row).toContainText('爱睡觉')
  // The address of the picture still points to the earlier upload, although the rest of the pet
  // was updated.
  await expect(row.locator('img')).toHaveAttribute('src', /\/uploads\/user\/2\//)

  // The delete button belongs to the swipe cell around the row and not to the row, so it is
  // searched from there.
  const remove = page.locator('.van-swipe-cell', { has: row }).getByRole('button', { name: '删除' })
  await swipeLeft(row)
  await remove.tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(row).toBeHidden()
  await page.reload()
  // Waiting for another pet shows that the list has loaded. Until then the deleted row would be
  // hidden in any case.
  await expect(page.getByText('土豆')).toBeVisible()
  await expect(row).toBeHidden()
  // Aborted requests are reported as `ERR_FAILED`, which this test causes itself. Other faults
  // still count.
  expect(faults.filter((fault) => !fault.includes('ERR_FAILED'))).toEqual([])
})

test('saving a pet keeps fields that the form doesn’t show or would limit', async ({ page }) => {
  await logIn(page)
  // The leading zeros would be lost if the chip were turned into a number. The breed has 40
  // characters and the profile 400, so a form that cuts off long texts would change them.
  const known = { chip: '0012345678', variety: '橘猫'.repeat(20), petprofiles: '见人就蹭。'.repeat(80) }
  await page.route('**/rededa.templateinfo/detail*', async (route) => {
    const response = await route.fetch()
    const answer = await response.json()
    await route.fulfill({ response, json: { ...answer, data: { ...answer.data, ...known } } })
  })
  await page.goto('/pages/user/pet/addpet?type=update&id=1')
  await page.getByPlaceholder('请输入昵称').fill('豆沙包')
  const sent = page.waitForRequest('**/rededa.templateinfo/edit')
  await page.getByRole('button', { name: '保存' }).tap()
  // Other fields may be sent as well, but these have to arrive unchanged next to the new nickname.
  expect((await sent).postDataJSON()).toMatchObject({ ...known, nickname: '豆沙包' })
})
