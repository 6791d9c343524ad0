/*
 * Covers the verification of a person by ID card, once with face recognition and once with
 * uploaded photos. Most tests share the same path: scanCard photographs both sides and confirms,
 * which leads to a form with the recognized name and number, and checkFace then picks the outcome
 * of the face recognition. Every test starts logged in as the same user. Besides the messages, the
 * tests check that the card's data stays out of the browser's storage and that the server makes
 * its own checks when the app is bypassed.
 */
import { expect, logIn, people, picture, test } from './world.ts'
import type { Page } from '@playwright/test'

const pages = '/pages/user/authentication/realname'

/**
 * The match has to be exact, because some names are the beginning of others: 确认 and 确认前往, or 前往
 * and 前往人脸识别. A partial match would find several buttons and fail.
 */
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).tap()

test.beforeEach(({ page }) => logIn(page, people.chenmo))

async function scan(page: Page, side: '人像面' | '国徽面') {
  await tap(page, `身份证${side}`)
  await tap(page, '陈默的身份证')
  // The delete button appears once the side has its picture, so the next step can't start too
  // early.
  await expect(page.getByRole('button', { name: `删除身份证${side}` })).toBeVisible()
}

async function scanCard(page: Page, query = '') {
  await page.goto(`${pages}/auth_app${query}`)
  await scan(page, '人像面')
  await scan(page, '国徽面')
  await tap(page, '确认')
  await tap(page, '确认前往')
}

/**
 * Needs the open form with name and number. The outcome is the label of the button that ends the
 * recognition, and the caller checks what follows.
 */
async function checkFace(page: Page, outcome: string) {
  await tap(page, '前往人脸识别')
  await tap(page, '前往识别')
  await tap(page, outcome)
}

test('a user is verified by ID card and face recognition', async ({ page, faults }) => {
  await scanCard(page)
  await expect(page.getByLabel('身份证号:')).toHaveValue('310104199011023713')
  await checkFace(page, '本人完成动作')
  await expect(page.getByText('认证成功')).toBeVisible()
  await expect(page).toHaveURL('/pages/user/pet/professional')

  // Taken right after the success and before going back, when leftovers would still be there.
  // Spreading turns the storage into a plain object that can be serialized, and history.state
  // covers data passed between pages.
  const storedData = await page.evaluate(() => JSON.stringify({ ...localStorage }) + JSON.stringify(history.state))
  expect(storedData).not.toMatch(/310104199011023713|certification/)
  await page.goBack()
  // The back key must not lead into the finished steps again.
  await expect(page).toHaveURL('/pages/index')

  await page.goto(`${pages}/index`)
  await expect(page.getByText('陈默，您已完成实名')).toBeVisible()
  await page.getByText('更多信息').tap()
  // Only the first four and the last four of the 18 characters are shown, with ten asterisks
  // between them.
  await expect(page.getByText('3101**********3713')).toBeVisible()
  expect(faults).toEqual([])
})

test('the verification is refused with a reason if the user isn’t the card’s holder', async ({ page }) => {
  await scanCard(page)
  const number = page.getByLabel('身份证号:')
  // The first number has 17 digits instead of 18. The second has the right length, but digits 7 to
  // 14 hold the birth date, and the year 2015 makes the holder a minor.
  for (const [typed, answer] of [
    ['31010419901102371', '身份证格式错误！'],
    ['310104201511023713', '未满18岁不能接单！'],
  ] as const) {
    await number.fill(typed)
    await tap(page, '前往人脸识别')
    await expect(page.getByRole('alert')).toHaveText(answer)
  }
  // From here the number is right, so the refusal can only come from the face.
  await number.fill('310104199011023713')
  await checkFace(page, '他人完成动作')
  await expect(page.getByText('认证失败，请重新认证！')).toBeVisible()

  // Now the face is right and one character of the name is wrong, which has to be refused too.
  await page.getByLabel('真实姓名:').fill('陈漠')
  await checkFace(page, '本人完成动作')
  await expect(page.getByRole('dialog').filter({ hasText: '检测失败！' })).toContainText('请确认身份信息无误')
  await tap(page, '确定')

  await page.goto(`${pages}/index`)
  await expect(page.getByText('你还没有实名认证')).toBeVisible()
})

test('the data of the ID card isn’t stored, so a reload asks for the card again', async ({ page }) => {
  await scanCard(page)
  await expect(page.getByLabel('身份证号:')).toHaveValue('310104199011023713')
  await page.reload()
  await expect(page.getByText('身份证照片和信息不会保留')).toBeVisible()
  // Both storages are searched, since data in sessionStorage would also survive the reload.
  const storedData = await page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]))
  expect(storedData).not.toContain('310104199011023713')

  await tap(page, '重新拍摄')
  await expect(page).toHaveURL(`${pages}/auth_app`)
  await scan(page, '人像面')
  await scan(page, '国徽面')
  await tap(page, '确认')
  await tap(page, '确认前往')
  await expect(page.getByLabel('真实姓名:')).toHaveValue('陈默')
})

test('the server checks the name and the number instead of trusting the app', async ({ page }) => {
  const post = async (path: string, options: object) => (await page.request.post(`/api/v1/${path}`, options)).json()
  const enter = async (person: typeof people.chenmo) => {
    const { data } = await post('rededa/login/login', { data: person })
    // The returned object is used as request headers, which is how the calls below act as
    // different users.
    return { token: data.userinfo.token }
  }
  const [chenmo, xiaoman] = [await enter(people.chenmo), await enter(people.xiaoman)]
  const card = { id_number: '310104199011023713', name: '陈默', image: 'face' }
  // Gives the card a passed face recognition, but under the other account. The first case below
  // needs this to show that the result doesn't carry over between users.
  await post('rededa/kejcrmuser/facerealnameauthentication', { headers: xiaoman, data: card })

  for (const [headers, idcard, realname, msg] of [
    // Only another user has passed the face recognition for this ID card.
    [chenmo, '310104199011023713', '陈默', '请先完成人脸识别'],
    [chenmo, '310104199605202348', '林小满', '该身份证已认证其他账号'],
    [xiaoman, '310104199011023713', '陈默', '您已完成实名认证，认证信息不可修改'],
  ] as const) {
    const { data: photo } = await post('common/upload', { headers, multipart: { file: picture('card.png') } })
    const photos = { idcardfront: photo.fullurl, idcardback: photo.fullurl }
    // The request claims a finished verification with realnameauthentication: 1. The server must
    // refuse it all the same, for a different reason in each case.
    const data = { ...photos, idcard, realname, realnameauthentication: 1 }
    expect(await post('rededa/kejcrmuser/certification', { headers, data })).toMatchObject({ code: 0, msg })
  }
})

test('after the verification by photos, the sitters’ mini program opens', async ({ page }) => {
  await page.request.post('/stand-in/face-check/0')
  const send = async (button: string, name: string) => {
    // Waiting starts together with the tap, because the chooser's event would be missed if it
    // fired before anyone listened.
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), tap(page, button)])
    await chooser.setFiles(picture(name))
  }

  // The params value decodes to from=app&id=7. The dialog at the end must contain it encoded again
  // as a single query value, or id would become a parameter of its own.
  await page.goto(`${pages}/auth_h5?type=1&route=%2Fpages%2Fmine&params=from%3Dapp%26id%3D7`)
  await tap(page, '确认')
  await expect(page.getByRole('alert')).toHaveText('请上传身份证图片')
  await send('身份证人像面', '模糊.png')
  await expect(page.getByText('请上传身份证照片')).toBeVisible()
  // The rejected picture still takes up the place of the front side and has to be removed before
  // another can be chosen.
  await tap(page, '删除身份证人像面')
  await send('身份证人像面', '证件.png')
  await send('身份证国徽面', '背面.png')
  await tap(page, '确认')
  await tap(page, '确认前往')
  await expect(page.getByLabel('真实姓名:')).toHaveValue('陈默')

  await tap(page, '前往人脸识别')
  await send('前往', '自拍.png')
  await expect(page.getByRole('dialog', { name: '微信小程序' })).toContainText(
    'path=pages%2Fmine&query=from%3Dapp%26id%3D7',
  )
})
