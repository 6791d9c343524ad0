/*
 * Accepts complaints, lists them for their author, and closes each one after a short delay. A
 * complaint is stored with bare ids, and the names, prices and order numbers are looked up when it
 * is read, so they follow the current records. Adding one schedules its closing, which changes
 * that same stored object and notifies the author. The list has to stay sorted from newest to
 * oldest, because it is returned page by page as it stands.
 */
import { LONGEST_TEXT, mostPictures } from '../../src/common/limits'
import { ComplaintTarget, type ComplaintRecord } from '../../src/types/complaint'
import { complaintTargets, targetOf } from '../../src/models/complaint'
import { nextId, ownRecord, pageOf, refuse } from '../base/call'
import { DAY, now } from '../base/time'
import { ownPictures } from '../base/uploads'
import { later, state } from '../base/world'
import type { Routes } from '../records/call'
import { findListedGoods } from '../records/catalogue'
import { refuseFlood } from '../records/flood'
import { notify } from '../records/notice'
import { orders } from '../records/order'
import { personOf } from '../records/people'
import { allGoods } from '../records/shop-goods'

/**
 * Time from the submission of a complaint to its automatic answer.
 */
const REVIEW_SECONDS = 25

const { User, Goods, Shop, Group, Agent, Sitter, Order } = ComplaintTarget

/** The reasons for complaints, with the targets that they apply to. */
const reasons: { id: number; name: string; types: ComplaintTarget[] }[] = [
  { id: 1, name: '骚扰、辱骂', types: [User, Agent, Sitter] },
  { id: 2, name: '迟到或没有上门', types: [Sitter, Order] },
  { id: 3, name: '没有按约定服务', types: [Sitter, Order] },
  { id: 4, name: '宠物受伤或走失', types: [Sitter, Order] },
  { id: 5, name: '要求私下交易', types: [User, Sitter, Order] },
  { id: 6, name: '描述与实际不符', types: [Goods, Shop, Group] },
  { id: 7, name: '价格欺诈', types: [Goods, Shop, Group, Order] },
  { id: 8, name: '态度差、不解决问题', types: [Agent] },
  { id: 9, name: '虚假信息', types: [User, Goods, Shop, Group] },
  { id: 10, name: '其他', types: [User, Goods, Shop, Group, Agent, Sitter, Order] },
]

/**
 * The stored form. `complaintRecord` turns it into what the pages receive, without the author and
 * with texts in place of ids.
 */
interface Complaint {
  id: number
  user_id: number
  type: ComplaintTarget
  /** 0 if the complaint isn't about a record. */
  target_id: number
  /**
   * An id from `reasons`.
   */
  reason: number
  content: string
  images: string[]
  /**
   * `normal` while the complaint is open, `hidden` once it has been dealt with.
   */
  state: ComplaintRecord['state']
  /**
   * The answer to the user, empty as long as the complaint is open.
   */
  receipt: string
  /**
   * In seconds, like `now()`.
   */
  createtime: number
}

/** Newest first. */
const complaints = state((): Complaint[] => {
  // The state follows from the receipt: without one the complaint is open. Only complaint 4 is
  // open, and it is also the one with a picture.
  const complaint = (
    id: number,
    days: number,
    [type, target_id, reason]: [ComplaintTarget, number, number],
    content: string,
    receipt = '',
  ): Complaint => ({
    id,
    user_id: 1,
    type,
    target_id,
    reason,
    content,
    images: id === 4 ? ['/uploads/scene/7.png'] : [],
    state: receipt ? 'hidden' : 'normal',
    receipt,
    createtime: now() - days * DAY,
  })
  // Written from newest to oldest, 1 to 75 days ago, since nothing sorts the list later.
  return [
    complaint(4, 1, [Order, 5, 2], '约好上午十点，下午一点才到，也没有提前说一声。'),
    complaint(
      3,
      12,
      [Sitter, 1006, 5],
      '让我加微信直接转账，说可以便宜二十元。',
      '已核实并警告该伴宠师，感谢您的提醒。',
    ),
    complaint(2, 40, [Goods, 1, 6], '页面写的是四十分钟，实际只有半小时。', '服务时长说明已更正，差额已退回您的钱包。'),
    complaint(1, 75, [Agent, 9001, 8], '问了三次都是同一句回复。', '已重新培训该客服，您的问题由专人跟进解决。'),
  ]
})

/** Returns the fields that describe the target of a complaint; none if it no longer exists. */
function describeTarget({ type, target_id }: Complaint): Partial<ComplaintRecord> {
  // Only listed goods are found, so a complaint about withdrawn goods is shown without their
  // details.
  if (type === Goods) {
    const goods = findListedGoods(target_id)
    if (!goods) return {}
    const { id, thumb, title, goods_price_min } = goods
    return { goods: { id, image: thumb, title, price: goods_price_min } }
  }
  // Groups are looked up among the goods of the shop, which is a different catalogue with ids of
  // its own.
  if (type === Group) {
    const goods = allGoods().find(({ id }) => id === target_id)
    if (!goods) return {}
    const { id, image, title, price } = goods
    return { groups: { id, image, title, price } }
  }
  // The other kinds of targets have a picture and a price; an order is described by its number
  // alone.
  if (type === Order) return { order_no: orders().find(({ id }) => id === target_id)?.order_no }
  // Only a sitter is looked up as a person. For the remaining types both fields stay undefined.
  const person = type === Sitter ? personOf(target_id) : undefined
  return { useravatar: person?.avatar, realname: person?.nickname }
}

function complaintRecord(complaint: Complaint): ComplaintRecord {
  // Takes out the author's id, which the pages don't get, and the two ids that are returned under
  // other names or as text.
  const { user_id: _, target_id, reason, ...fields } = complaint
  return {
    ...fields,
    type_text: target_id ? complaintTargets[fields.type].name : '平台',
    state_text: fields.state === 'hidden' ? '已处理' : '待处理',
    reason_text: reasons.find(({ id }) => id === reason)?.name ?? '',
    complaint_user_id: fields.type === Agent ? target_id : 0,
    complaint_order_id: fields.type === Order ? target_id : 0,
    ...describeTarget(complaint),
  }
}

/**
 * Ends a complaint and informs its author. It changes the stored object, so lists and details show
 * the result from then on.
 */
function closeComplaint(complaint: Complaint) {
  complaint.state = 'hidden'
  // A content with the word 驳回 is rejected for lack of evidence; every other one is upheld. This
  // makes both outcomes reachable on purpose.
  complaint.receipt = complaint.content.includes('驳回')
    ? '经核实，现有材料不足以证明违规，您可以补充证据后再次举报。'
    : '经核实情况属实，已按平台规则处理，感谢您的监督。'
  // Has to come after the receipt is set, because the notice repeats its text.
  notify(complaint.user_id, 'notice', {
    title: '您的举报已处理',
    content: complaint.receipt,
    url: `/pages/user/complaint/detail?id=${complaint.id}`,
    modules: 'complaint',
    modules_id: complaint.id,
  })
}

/**
 * The list of reasons is filtered by type only if the request names one; otherwise it contains all
 * ten.
 */
export const routes: Routes = {
  'POST /v1/vururada/complaint/getComplaintList': ({ input }) =>
    reasons
      .filter(({ types }) => !input.text('type') || types.includes(input.number('type')))
      .map(({ id, name }) => ({ id, name })),

  'POST /v1/vururada/complaint/add': ({ input, user }) => {
    refuseFlood(user)
    // The target also tells which field of the request holds the id, as each type sends it under a
    // different name.
    const target = targetOf(input.text('type')) ?? refuse('不支持举报该内容')
    const target_id = input.number(target.field)
    const type: ComplaintTarget = input.number('type')
    // An order has to belong to the user. Targets of other types are open to complaints by
    // everybody.
    if (type === Order) ownRecord(orders(), target_id, user)
    const reason = reasons.find(({ id }) => id === input.number('reason')) ?? refuse('请选择举报理由')
    const content = input.text('content', LONGEST_TEXT) || refuse('请填写举报内容')
    // Limits the number of pictures, and is given the user so that the uploads can be checked
    // against their owner.
    const images = ownPictures(user, input.list('images'), { most: mostPictures.report })

    const complaint: Complaint = {
      id: nextId(),
      user_id: user.id,
      type,
      target_id,
      reason: reason.id,
      content,
      images,
      state: 'normal',
      receipt: '',
      createtime: now(),
    }
    // Added at the front to keep the newest first.
    complaints().unshift(complaint)
    // The callback holds the same object that was just put in the list, so closing it needs no
    // search by id.
    later(REVIEW_SECONDS, () => closeComplaint(complaint))
  },

  'GET /v1/vururada/complaint/lists': ({ input, user }) =>
    pageOf(
      complaints().filter(({ user_id }) => user_id === user.id),
      input,
      complaintRecord,
    ),
  'GET /v1/vururada/complaint/detail': ({ input, user }) =>
    complaintRecord(ownRecord(complaints(), input.number('id'), user)),
}
