/*
 * Takes a user's application for a shop, stores it and decides it after a delay. Sending writes
 * the checked input into the application and marks it as sent; a timer then reviews it, which sets
 * the outcome, opens and stocks a shop on approval, and sends a notice either way. A waiting or
 * refused application is overwritten in place by the next one, while an approved one can't be
 * changed any more.
 */
import { $validate } from '../../src/common/validate'
import { ShopKind, ShopReview, type ShopApplication } from '../../src/types/shop'
import { nextId, refuse } from '../base/call'
import { ownPictures } from '../base/uploads'
import { later, state } from '../base/world'
import { accountById, type Account } from '../records/account'
import type { Call, Routes } from '../records/call'
import { changeStock, skusOf } from '../records/groups-goods'
import { isReserved, visibleText } from '../records/account-names'
import { notify } from '../records/notice'
import { addShop } from '../records/shop'
import { fillShelves } from '../records/shop-goods'

/** Applications of users for a shop of their own. */

const REVIEW_SECONDS = 15
const FIRST_STOCK = 50
const LONGEST_FIELD = 50

interface Application extends ShopApplication {
  id: number
  user_id: number
}

const applications = state((): Application[] => [
  {
    id: 1,
    user_id: 4,
    state: ShopKind.Person,
    verify: ShopReview.Approved,
    name: '沈棠',
    number: '31010519920314302X',
    image: '/uploads/avatar/19.png',
    trademark: '',
    wechat: 'wangwangleyuan',
    mobile: '13600136000',
  },
])

const applicationOf = (user: Account) => applications().find(({ user_id }) => user_id === user.id)

/** Reads an application. The state of its review is not taken from the request. */
function readApplication({ input, user }: Call, knownApplication?: Application) {
  // Pictures of the earlier application are passed on as kept, so that a resubmission can name
  // them again without a new upload. The filter drops an empty trademark.
  const keptPictures = knownApplication ? [knownApplication.image, knownApplication.trademark].filter(Boolean) : []
  const picture = (name: string) => ownPictures(user, input.list(name), { most: 1, kept: keptPictures })[0]
  const text = (name: string, missing: string) => input.text(name, LONGEST_FIELD, '每项内容') || refuse(missing)
  const name = text('name', '请输入姓名或企业名称')
  if (!visibleText(name)) refuse('请输入姓名或企业名称')
  // Any other number falls back to Person instead of being refused.
  const state = [ShopKind.Company, ShopKind.Flagship].find((kind) => kind === input.number('state')) ?? ShopKind.Person
  // The shop of a person is named after the nickname instead.
  if (state !== ShopKind.Person && isReserved(name)) refuse('店铺名称不能包含官方用语')
  return {
    state,
    name,
    number: text('number', '请输入证件号码'),
    image: picture('image') ?? refuse('请上传证件照片'),
    trademark: picture('trademark') ?? '',
    wechat: text('wechat', '请输入微信号'),
    mobile: $validate.isPhone(input.text('mobile')) ? input.text('mobile') : refuse('请输入正确的手机号'),
  }
}

function openShop({ id, nickname, avatar }: Account, { state, name }: Application) {
  const shop = addShop(id, state === ShopKind.Person ? `${nickname}的小店` : name, { avatar, state })
  // Each sku of the goods that fill the new shelves gets stock here, so that the shop can sell at
  // once.
  for (const sku of fillShelves(shop.id).flatMap(skusOf)) changeStock(sku.id, FIRST_STOCK)
  return shop
}

/** Reviews an application as the staff, who refuse a text that contains 驳回, so that refusals can be tried out. */
function review(application: Application) {
  const { name, number, wechat, user_id } = application
  // The account may have been closed since, or merged with another one.
  const user = accountById(user_id)
  // Nothing is decided then: the application stays as it was, and no notice is sent.
  if (!user) return
  const isRefused = [name, number, wechat].some((text) => text.includes('驳回'))
  application.verify = isRefused ? ShopReview.Refused : ShopReview.Approved
  // Building the approved news is what opens the shop, as its url needs the new shop's id. A
  // refusal never evaluates that branch.
  const news = isRefused
    ? {
        title: '店铺入驻申请未通过',
        content: '证件照片与填写的信息不一致，请核对名称和证件号码后重新提交。',
        url: '/pages/shoppets/apply/details',
      }
    : {
        title: '店铺入驻申请已通过',
        content: '您的店铺已经开张，快去看看吧。',
        url: `/pages/shoppets/index?id=${openShop(user, application).id}`,
      }
  notify(user.id, 'notice', { ...news, modules: 'shopapply', modules_id: application.id })
}

function apply(call: Call): ShopApplication {
  const { user } = call
  if (user.status !== 'normal') refuse('账号封禁期间不能申请开店')
  const knownApplication = applicationOf(user)
  if (knownApplication?.verify === ShopReview.Approved) refuse('已成功入驻，不可再修改申请信息')
  // Changes a known application in place, so its id stays and timers set earlier still see the
  // same object. The input is read before anything is assigned, so a refused field leaves the old
  // application intact.
  const application = Object.assign(
    knownApplication ?? { id: nextId(), user_id: user.id },
    readApplication(call, knownApplication),
    { verify: ShopReview.Sent },
  )
  if (!knownApplication) applications().push(application)
  // Sending twice within 15 seconds leaves two timers for one application. Once the first has
  // decided it, the second finds it no longer Sent; without this check, an approval would open two
  // shops.
  later(REVIEW_SECONDS, () => application.verify === ShopReview.Sent && review(application))
  return applicationRecord(application)
}

const applicationRecord = ({ user_id: _, ...application }: Application): ShopApplication => application

export const routes: Routes = {
  'GET /v1/vururada/shop/apply': ({ user }) => {
    const application = applicationOf(user)
    return application ? applicationRecord(application) : null
  },
  'POST /v1/vururada/shop/apply': apply,
}
