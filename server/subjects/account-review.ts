import { mostLetters } from '../../src/common/limits'
import { ReviewState, type Appeal, type Cancellation } from '../../src/types/account-review'
import { refuse } from '../base/call'
import { ownPictures } from '../base/uploads'
import { state, later } from '../base/world'
import type { Account } from '../records/account'
import type { Call, Routes } from '../records/call'
import { hasOpenCreditRefund } from '../records/cards'
import { hasOpenGoodsRefund } from '../records/goods-refund'
import { closeSales, hasOpenGroupOrder, hasOpenSale } from '../records/groups-life'
import { endLive, lives } from '../records/live'
import { closeAccount } from '../records/login'
import { notify } from '../records/notice'
import { countOpenOrders, ordersOf } from '../records/order'
import { hasPaidForOpenOrder, payRewards } from '../records/rewards'
import { ownShop } from '../records/shop'
import { allGoods } from '../records/shop-goods'
import { hasOpenWithdrawal } from '../records/wallet-withdrawal'

/** Applications about accounts, which the platform's staff decide: to close an account, or to end a ban. */

const REVIEW_SECONDS = 15

interface Application extends Appeal {
  /** Not called `user_id`, so that the application stays with its account when accounts are merged. */
  account_id: number
  kind: 'cancellation' | 'appeal'
}

/** Newest first. */
const applications = state((): Application[] => [])

const newestApplication = (user: Account, kind: Application['kind']) =>
  applications().find((row) => row.account_id === user.id && row.kind === kind)

/**
 * Adds an application, which the staff decide after some seconds. They refuse those that contain 驳回, so that refusals
 * can be tried out, and approve all others.
 */
function addApplication(
  { input, user }: Call,
  kind: Application['kind'],
  onDecision?: (application: Application) => void,
) {
  const remarks = input.text('remarks', mostLetters.application, '原因') || refuse('请填写原因')
  if (newestApplication(user, kind)?.status === ReviewState.Waiting) refuse('您已提交申请，请等待审核')

  const images = ownPictures(user, input.list('images'))
  const application: Application = {
    account_id: user.id,
    kind,
    status: ReviewState.Waiting,
    remarks,
    images,
    rejectreason: '',
  }
  applications().unshift(application)
  later(REVIEW_SECONDS, () => {
    if (remarks.includes('驳回')) {
      Object.assign(application, {
        status: ReviewState.Rejected,
        rejectreason: '说明不够具体，请补充事情经过和相关图片',
      })
    } else {
      application.status = ReviewState.Approved
    }
    onDecision?.(application)
  })
}

/** Ends the user's ban if the appeal was approved, and notifies the user. */
function settleAppeal(user: Account, { status, rejectreason }: Application) {
  const isApproved = status === ReviewState.Approved
  if (isApproved) user.status = 'normal'
  notify(user.id, 'notice', {
    title: isApproved ? '账号申诉已通过' : '账号申诉未通过',
    content: isApproved ? '您的账号已解除封禁，可以正常使用。' : `${rejectreason}后，可以再次提交。`,
    url: isApproved ? '/pages/service/user' : '/pages/user/account_appeal',
    modules: 'unlockuser',
    modules_id: user.id,
  })
}

function checkClosable(user: Account) {
  if (user.status !== 'normal') refuse('账号封禁期间不能注销')
  if (countOpenOrders(user) || hasOpenGroupOrder(user)) refuse('您还有未完成的订单，请在订单完成后再试')
  if (hasPaidForOpenOrder(user)) refuse('您为好友代付的订单还可能退款，请在好友的订单完成后再试')
  const shop = ownShop(user.id)
  if (shop && hasOpenSale(shop)) refuse('您的店铺还有未完成的订单，请在买家收到商品后再试')
  if (hasOpenWithdrawal(user)) refuse('您有提现正在处理，请在到账后再试')
  if (hasOpenGoodsRefund(user) || hasOpenCreditRefund(user)) refuse('您有退款正在处理，请在退款完成后再试')
  if (Number(user.money)) refuse(`您的账户还有余额${user.money}元，请先提现或用完`)
}

/** Closes the shop of an account, since nobody is left to send its goods. */
function closeShop({ id }: Account) {
  for (const live of lives().filter(({ user_id }) => user_id === id)) endLive(live)
  const shop = ownShop(id)
  if (!shop) return
  shop.isClosed = true
  closeSales(shop)
  for (const goods of allGoods()) if (goods.shop_id === shop.id) goods.isGone = true
}

export const routes: Routes = {
  'GET /v1/rededa.user.cancellation/detail': ({ user }): { code: number; data?: Cancellation } => {
    const application = newestApplication(user, 'cancellation')
    if (!application) return { code: 0 }
    const { status, rejectreason } = application
    return { code: 1, data: { status, rejectreason } }
  },

  'POST /v1/rededa.user.cancellation/add': (call) => {
    checkClosable(call.user)
    addApplication(call, 'cancellation')
  },

  'POST /v1/rededa/kejcrmuser/cancellationAccount': ({ user, token }) => {
    if (newestApplication(user, 'cancellation')?.status !== ReviewState.Approved) refuse('注销申请还没有通过审核')
    checkClosable(user)
    closeAccount(user, token)
    closeShop(user)
    // Cards of a closed account can't be refunded any more, so friends get the rewards that were waiting for that.
    ordersOf(user).forEach(payRewards)
  },

  'GET /v1/rededa.user.unlockuser/detail': ({ user }): { code: number; data?: Appeal } => {
    const application = newestApplication(user, 'appeal')
    if (!application) return { code: 0 }
    const { status, remarks, images, rejectreason } = application
    return { code: 1, data: { status, remarks, images, rejectreason } }
  },

  'POST /v1/rededa.user.unlockuser/add': (call) => {
    const { user } = call
    if (user.status === 'normal') refuse('您的账号状态正常，无需申诉')
    addApplication(call, 'appeal', (application) => settleAppeal(user, application))
  },
}
