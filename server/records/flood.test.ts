// @vitest-environment node
import { expect, it } from 'vitest'
import { here, send } from '../test-world'
import { refuseFlood } from './flood'

const text = { type: 'text', content: { text: '在吗' } }
const address = { name: '林小满', mobile: '13800138000', city: '上海市', address: '漕溪北路88号' }
const message = { type: 'chat', form: {}, message: text, oldmessage: text, createtime: 1, form_uid: 1, to_id: 2 }

// `kind` must be the one that the endpoint passes to `refuseFlood`, because each kind has its own
// counter. With another kind, the loop below would fill the wrong counter and the last request
// would still succeed. Rows without a kind use the user's common counter.
it.each<[what: string, path: string, data: object, kind?: string]>([
  ['a message', 'v2/im/chat/sendMessageToUser', message],
  ['a comment on a post', 'v1/vururada/find/comments/addData', { id: 1, content: '好看' }],
  ['a like of a post', 'v1/vururada/find/user/setFindUser', { type: 'likes', id: 1 }],
  ['a like of a review', 'v1/common/addOrCancelUp', { type: 1, id: 1 }],
  ['a follow', 'v1/rededa/user/userfollow/followUser', { id: 2 }],
  ['news on the home page', 'v1/rededa/user/dynamic/add', { content: '晒太阳', images: '', visible: 0 }],
  ['a comment on them', 'v1/rededa/user/dynamiccomment/add', { aid: 1, content: '好看', commentid: 0 }],
  ['a comment on a broadcast', 'v1/vururada/live/comment', { id: 1, content: '好看' }],
  ['a feedback', 'v1/vururada/feedback/add', { feedbacktype: '1', content: '好用' }],
  ['a complaint', 'v1/vururada/complaint/add', { type: 1, reason: 1, content: '骚扰', complaint_user_id: 2 }],
  [
    'a question to the assistant',
    'v2/im/chat/userToAi',
    { to_id: 1, webtype: 1, platform: 1, content: '你好', form: {} },
  ],
  ['an address', 'v1/vururada/address/address', { data: address }, 'address'],
  ['a payment', 'v1/rededa.store.order.pay/userRecharge', { money: '10', method: 'app', type: 'alipay' }, 'payment'],
])('limits how often a user can send %s', async (_, path, data, kind) => {
  // Shows that the data is valid, so that the later refusal can only come from the limit. This
  // request already counts as the first action.
  expect(await send('POST', path, data)).toMatchObject({ code: 1 })
  here(() => {
    // Starts at 1 for that reason: 99 more calls bring the counter to 100. None of them is
    // refused, as the limit is checked before counting.
    for (let count = 1; count < 100; count++) refuseFlood({ id: 1 }, kind)
  })
  // This is action 101. The message is compared as well, because other refusals also return code
  // 0.
  expect(await send('POST', path, data)).toMatchObject({ code: 0, msg: '操作太频繁，请一分钟后再试' })
})
