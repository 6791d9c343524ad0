// @vitest-environment node
import { describe, expect, it } from 'vitest'
import { inWorld } from '../base/world'
import { findAnswer, urgentAnswer } from './assistant'
import { withKinds } from './pet'

const answer = (question: string, before?: string) => inWorld('assistant', () => findAnswer(question, before))

describe('whoever writes of an animal that may be in danger is sent to a vet at once', () => {
  it.each([
    '狗吃了巧克力怎么办',
    '狗狗误食葡萄两个小时了还没反应要去医院吗',
    '狗能吃葡萄吗，刚吃了一颗',
    '狗吃洋葱了',
    '猫啃了一口百合',
    '狗吃木糖醇口香糖了',
    '给猫喂了布洛芬',
    '猫发烧可以吃退烧药吗',
    '给猫滴了狗用的驱虫药',
    '狗好像吃了老鼠药',
    '狗中毒可以喂牛奶吗',
    '猫把线吞下去了',
    '怎么给狗催吐',
    '狗突然抽畜口吐白沫',
    '猫怎么叫都没反应',
    '公猫尿不出来',
    '猫一直跑去蹲猫砂盆又没尿',
    '呼吸急促',
    '狗喘不过气',
    '狗一直吐还吐不出来',
    '狗干呕肚子鼓鼓的',
    '猫吐了一晚上',
    '小狗又吐又拉',
    '兔子不吃东西',
    '兔兔一天没拉便便了',
    '奶猫浑身冰凉',
    '猫三天没吃东西了',
    '出血不止',
    '狗拉血',
    '被车撞了',
    '猫从六楼掉下来了',
    '狗中署了',
    '猫发烧了夜里一直叫',
    '狗后腿突然瘫了',
    '猫难产',
    '打完疫苗脸肿了',
    '猫困在洗衣机里了',
    '你好，我家豆包不对劲，浑身抖个不停，在线等，急！',
    '牙床白得像纸',
    '走路像喝醉了一样',
    '五天没拉粑粑',
    '尿是酱油色的',
    '伤口里骨头露出来了',
    '团子掉毛的地方烂了，有蛆',
    '鸡骨头扎嗓子了一直挠嘴',
    '狗掉水里了，刚捞上来',
    '急性胰腺炎',
    '一天的药一次喂了',
    '狗把整袋狗粮吃光了',
    '狗吃了毒饭',
    'My cat is not breathing',
  ])('%s', (question) => {
    expect(answer(question)).toBe(urgentAnswer)
  })

  it('and hears nothing else of it from then on', () => {
    expect(urgentAnswer).toMatch(/打电话给最近的动物医院.*不喂食，不灌水，不喂药，也不要自己催吐/s)
    expect(answer('能喝牛奶吗', '狗吃了巧克力')).toBe(urgentAnswer)
    expect(answer('它已经吃了两颗', '狗能吃葡萄吗')).toBe(urgentAnswer)
    expect(answer('是兔子', '不吃饭')).toBe(urgentAnswer)
    expect(answer('怎么预约上门喂猫？', '狗吃了巧克力')).toMatch(/选择服务/)
  })
})

it('gives no advice on animals to who asks or tells something else', () => {
  for (const question of ['我想退掉其中一天', '皮掀开了看到肉', '乌龟多久喂一次'])
    expect(answer(question)).toBeUndefined()
})

it('takes the names of pets for no food', () => {
  const told = (text: string) => inWorld('assistant', () => withKinds(text, 1))
  expect(told('年糕今天很乖')).toBe('猫今天很乖')
  expect(told('面包吃了年糕')).toBe('狗吃了年糕')
})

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
  ['怎么预约', /选择服务/],
  ['紧急上门多少钱', /紧急上门 \d+ 元起/],
  ['服务中宠物受伤怎么办', /意外保障/],
  ['狗丢了怎么办', /轻声找/],
  ['狗能不能吃巧克力', /一口都不能给/],
  ['兔子可以洗澡吗', /不要水洗/],
  ['狗把沙发咬烂了', /奖励/],
  ['疫苗本在抽屉里', undefined],
  ['药喂两粒，一天一次', undefined],
  ['它今天吃了吗？', undefined],
  ['优惠券还没生效', /有效期/],
  ['花瓶打碎了谁赔', /意外保障/],
  ['运费多少', /按店铺收取/],
  ['账号被盗', /修改登录密码/],
  ['我的狗很可爱', undefined],
])('answers "%s" as the everyday question that it is', (question, text) => {
  if (text) expect(answer(question)).toMatch(text)
  expect(answer(question)).not.toBe(urgentAnswer)
})
