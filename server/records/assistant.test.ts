// @vitest-environment node
import { expect, it } from 'vitest'
import { inWorld } from '../base/world'
import { findAnswer, VET_FIRST } from './assistant'

const answer = (question: string, before?: string) => inWorld('assistant', () => findAnswer(question, before))

// The last two questions name a danger and also ask about reaching the sitter. The danger has to
// win over the answer on contacts.
it.each([
  ['猫一天喂几次', /每天两顿/],
  ['喂多久一次', /每天两顿/],
  ['猫砂多久换', /整盆换/],
  ['狗能吃西瓜吗', /去籽的西瓜/],
  ['狗可以吃巧克力吗', /一口都不能给/],
  ['家里有猫能养百合吗', /不要养百合/],
  ['多久驱虫一次', /每月一次/],
  ['细小疫苗什么时候打', /周龄/],
  ['猫吐毛球怎么办', /停食/],
  ['狗拆家怎么办', /奖励/],
  ['猫半夜跑酷', /逗猫棒/],
  ['怎么预防中暑', /清晨/],
  ['兔子可以洗澡吗', /不要水洗/],
  ['狗把沙发咬烂了', /奖励/],
  ['狗中暑了怎么办', /先降温/],
  ['猫指甲剪出血了', /先压住伤口/],
  ['公猫尿不出来', /马上送去/],
  ['猫在家倒地抽搐伴宠师联系不上', /马上送去/],
  ['猫喘不上气怎么和伴宠师联系', /马上送去/],
])('begins the answer to "%s" with the advice to call a vet', (question, text) => {
  // Compares the whole first line, so the advice has to stay a single line of its own.
  expect(answer(question)?.split('\n')[0]).toBe(VET_FIRST)
  expect(answer(question)).toMatch(text)
})

// Here the answer is about the service, such as payment or orders, though the pet may be in
// danger. The advice is therefore added as the last line instead of replacing that answer.
it.each([
  ['付款的时候狗抽了', /微信支付/],
  ['狗吃了快递里的电池', /商品订单/],
  ['猫抽搐，伴宠师没联系我', /提醒TA/],
])('ends the answer to "%s", which may miss the danger, with the advice to call a vet', (question, text) => {
  expect(answer(question)).toMatch(text)
  expect(answer(question)?.split('\n').at(-1)).toBe(VET_FIRST)
})

// Words such as 受伤, 打碎 or 去世 must not bring up the advice where the question is about insurance,
// damage or a pet's death.
it.each([
  ['怎么预约', /选择服务/],
  ['紧急上门多少钱', /紧急上门 \d+ 元起/],
  ['狗狗寄养一天多少钱', /^狗狗家庭寄养/],
  ['服务中宠物受伤怎么办', /意外保障/],
  ['优惠券还没生效', /有效期/],
  ['花瓶打碎了谁赔', /意外保障/],
  ['运费多少', /按店铺收取/],
  ['账号被盗', /修改登录密码/],
  ['密码忘了', /重新设置/],
  ['提现多久到账', /1 个工作日/],
  ['点了付款没反应', /再试一次/],
  ['伴宠师把我家狗弄丢了', /^伴宠师上门期间走丢的，请马上拨打/],
  ['猫不见了', /^伴宠师上门期间走丢的，请马上拨打/],
  ['我家猫去世了', /节哀/],
  ['我家狗过世了订单能退款吗', /退款/],
  ['上门要给钥匙吗', /钥匙盒/],
  ['如何联系伴宠师', /提醒TA/],
  ['伴宠师一直没联系我怎么办', /提醒TA/],
  ['伴宠师不联系我', /提醒TA/],
  ['怎么和伴宠师联系', /提醒TA/],
])('answers "%s" without the advice to call a vet', (question, text) => {
  expect(answer(question)).toMatch(text)
  expect(answer(question)).not.toContain(VET_FIRST)
})

it('completes a short question by the previous one, but no statement', () => {
  expect(answer('那狗呢', '猫一天喂几次')).toMatch(/每天两顿/)
  // Joined to the previous question, this would be answered with the price of a walk. It has to
  // stay unanswered, as it may describe a symptom.
  expect(answer('狗一直翻白眼', '遛狗多少钱')).toBeUndefined()
})
