/*
 * Takes users through applications for jobs: a form, for some jobs an exam, and the result of the
 * review. The exam questions come from the server's own seed data, so takeExam knows the right
 * answers and can produce a failed or a full score on purpose. Several tests refuse the first
 * register request or read its body, to check that the form's text, the exam score and the
 * pictures survive reloads, errors and repeated submissions.
 */
import { expect, logIn, picture, test } from './world.ts'
import { papers } from '../server/seeds/exam.ts'
import type { Page } from '@playwright/test'

const jobs = '/pages/user/pet/professional'

/**
 * A string matches any part of a name, so patterns with ^ are used where only the start identifies
 * a job or its state.
 */
const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).tap()

test.beforeEach(({ page }) => logIn(page))

/** Answers the first `count` questions of an exam. The last one needs a text. */
async function takeExam(page: Page, paper: number, count = 20) {
  const questions = papers.find(({ id }) => id === paper)!.questions
  // With a count of 2, questions 1 and 2 are answered and question 3 is left open on the screen,
  // which is the one the warning then names.
  for (const [at, { name, options }] of questions.slice(0, count).entries()) {
    await expect(page.getByRole('heading', { name: `${at + 1}.${name}` })).toBeVisible()
    // A leading asterisk marks a right option in the seed data. It is cut off before the text is
    // looked up behind its letter, and all marked options are tapped, as a question can have
    // several.
    for (const right of options?.filter((option) => option.startsWith('*')) ?? []) {
      await page.getByText(new RegExp(`^\\s*[A-D]\\.${right.slice(1)}\\s*$`)).tap()
    }
    if (!options) await page.getByPlaceholder('请输入您的答案').fill(paper === 28 ? '3' : '15')
    // The last question has no next button, so the caller has to hand in the exam.
    if (at < questions.length - 1) await tap(page, '下一题')
  }
}

async function fillForm(page: Page, intro: string) {
  // The address shows that the form has loaded its data. Only then is it filled in.
  await expect(page.getByText('上海市徐汇区天平路168号梧桐里小区')).toBeVisible()
  await page.getByRole('textbox').fill(intro)
  await page.getByRole('checkbox', { name: '阅读并同意' }).tap()
}

test('a failed exam is reviewed and can be repeated, and a passed exam approves the sitter', async ({
  page,
  faults,
}) => {
  await page.goto('/pages/service/user')
  for (const step of ['我要接单', '小程序', '在这里打开']) await tap(page, step)
  await tap(page, /^宠托师 上门/)
  await tap(page, '下一步')
  await expect(page.getByRole('alert')).toHaveText('请填写个人简介')
  await fillForm(page, '养猫八年，住在附近')
  await tap(page, '下一步')

  await takeExam(page, 28, 2)
  await tap(page, '立即提交')
  await expect(page.getByText('第3题还没有作答，是否确认交卷')).toBeVisible()
  const refusal = { json: { code: 0, msg: '服务繁忙', data: null } }
  // The route serves one request only. The first submission is refused, and the second one reaches
  // the server.
  await page.route(/register$/, (route) => route.fulfill(refusal), { times: 1 })
  await tap(page, '确定')
  await expect(page.getByText('申请没有提交成功：服务繁忙')).toBeVisible()
  await tap(page, '重新提交')
  await expect(page.getByText('提交成功，请等待审核')).toBeVisible()
  await expect(page.getByRole('heading', { name: '宠托师岗位考试' })).toBeVisible()
  // Two right answers give 8 points, which isn't enough. The complete exam further down gives 100.
  await expect(page.locator('strong')).toHaveText('8')
  await expect(page.getByText('审核时间为1-3个工作日')).toBeVisible()

  // The form below has been submitted, so the back key also leads to the jobs.
  await page.goBack()
  await expect(page).toHaveURL(jobs)
  await expect(page.getByText('审核中')).toBeVisible()
  // Brings the review to its end on the server. The page needs the reload to show it.
  await page.request.post('/stand-in/hurry')
  await page.reload()
  await tap(page, /^宠托师 审核未通过/)

  await fillForm(page, '重新复习了服务规范')
  await tap(page, '下一步')
  await takeExam(page, 28)
  await tap(page, '交卷')
  await expect(page.getByText('审核已通过', { exact: true })).toBeVisible()
  await expect(page.locator('strong')).toHaveText('100')
  await page.getByRole('button', { name: '返回' }).last().tap()
  await expect(page.getByText('已注册')).toBeVisible()
  expect(faults).toEqual([])
})

test('a reload keeps the answers of an exam and the form below', async ({ page }) => {
  await page.goto(jobs)
  await tap(page, /^宠托师 上门/)
  await fillForm(page, '养猫八年')
  await tap(page, '下一步')
  await takeExam(page, 28, 1)
  await page.reload()
  await tap(page, '立即提交')
  // The warning names question 2, so the answer to question 1 has survived the reload. Without it,
  // question 1 would be reported.
  await expect(page.getByText('第2题还没有作答，是否确认交卷')).toBeVisible()
  // The promise is created before the tap and awaited after it, since the request could otherwise
  // be sent before the wait begins.
  const sent = page.waitForRequest(/register$/)
  await tap(page, '确定')
  expect((await sent).postDataJSON()).toMatchObject({ intro: '养猫八年', exam: expect.any(Number) })
  await expect(page.getByText('审核时间为1-3个工作日')).toBeVisible()
})

test('an application that is submitted again still contains the exam score', async ({ page }) => {
  // Lets the real request through and replaces only the score, keeping status and headers. No
  // question is answered in this test, so a 90 in the later request must come from this result.
  await page.route('**/qts/Common/resultData*', async (route) => {
    const response = await route.fetch()
    const answer = await response.json()
    answer.data.results.score = 90
    await route.fulfill({ response, json: answer })
  })
  await page.goto(jobs)
  await tap(page, /^宠托师 上门/)
  await fillForm(page, '养猫八年')
  await tap(page, '下一步')
  await tap(page, '立即提交')
  const refusal = { json: { code: 0, msg: '服务繁忙', data: null } }
  await page.route(/register$/, (route) => route.fulfill(refusal), { times: 1 })
  await tap(page, '确定')
  await expect(page.getByText('申请没有提交成功：服务繁忙')).toBeVisible()

  // Back on the form, the application is sent from there instead of from the exam, and must still
  // carry the score.
  await page.goBack()
  const sent = page.waitForRequest(/register$/)
  await tap(page, '提交申请')
  expect((await sent).postDataJSON()).toMatchObject({ exam: 90 })
})

test('an application for a job without an exam is submitted with its pictures', async ({ page }) => {
  await page.goto(jobs)
  await tap(page, /^宠医师 上门/)
  await fillForm(page, '执业十年')
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', { name: '添加图片' }).first().tap(),
  ])
  await chooser.setFiles(picture('执业证.png'))
  // The counter changes once the picture is in the list. Submitting earlier could send the form
  // without it.
  await expect(page.getByText('1、专业资质（1/5）')).toBeVisible()
  const sent = page.waitForRequest(/register$/)
  await tap(page, '提交申请')
  expect((await sent).postDataJSON()).toMatchObject({
    jobid: 4,
    Pro_qualification: expect.stringContaining('/uploads/user/1/'),
    album: '',
  })
  await expect(page).toHaveURL('/pages/notice/wx-notice')
})
