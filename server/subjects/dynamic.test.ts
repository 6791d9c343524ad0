// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { chenmo, logIn, send, token } from '../test-world'

const XIAOMAN = 1
const pathOf = (name: string) => `v1/rededa/user/dynamic/${name}`
let otherToken = ''

beforeEach(async () => {
  // Gives each test a second signed-in user, to compare with the writer, who uses the default
  // token.
  otherToken = await logIn(chenmo)
})

/**
 * Fields in more replace the defaults, so a post is public unless a test says otherwise.
 */
const post = (content: string, more = {}) => ({ content, images: '', visible: 0, ...more })
const list = async (user_id: number, viewer = token) =>
  (await send('GET', pathOf('index'), { user_id, type: 'follow', visible: '', page: 1, limit: 100 }, viewer)).data.data
/**
 * A missing viewer falls back to the writer's token in list. An empty string doesn't, and stands
 * for a visitor who isn't signed in.
 */
const texts = async (user_id: number, viewer?: string) =>
  (await list(user_id, viewer)).map(({ content }: { content: string }) => content)
const newestOf = async (user_id: number) => (await list(user_id))[0]
const notices = async (user: string) =>
  (await send('GET', 'v1/vururada/notice/getnoticelist', { type: 'hudong', page: 1, courier: 0 }, user)).data.data

it('shows each post only to its intended readers', async () => {
  // The posts are sent one after another, so their order is known. 0 is for everyone, 1 for
  // followers and 2 for the writer alone.
  for (const visible of [0, 1, 2]) await send('POST', pathOf('add'), post(`给 ${visible}`, { visible }))
  const seen = async (viewer: string) => (await texts(XIAOMAN, viewer)).filter((text: string) => /^给 \d/.test(text))
  expect(await seen(token)).toEqual(['给 2', '给 1', '给 0'])
  expect(await seen(otherToken)).toEqual(['给 1', '给 0'])
  expect(await seen('')).toEqual(['给 0'])
  // The second user follows the writer at the start, so this call ends that, and the post for
  // followers disappears from their list.
  await send('POST', 'v1/rededa/user/userfollow/followUser', { id: XIAOMAN }, otherToken)
  expect(await seen(otherToken)).toEqual(['给 0'])

  // The newest post is the one with visible 2. Knowing its id must not help another user to open
  // or like it.
  const [{ id }] = await list(XIAOMAN)
  const hidden = { code: 0, msg: '该动态已删除或不可查看' }
  expect(await send('GET', pathOf('detail'), { id }, otherToken)).toMatchObject(hidden)
  expect(await send('POST', 'v1/common/addOrCancelUp', { id, type: 1 }, otherToken)).toMatchObject({ code: 0 })

  // This setting hides even public posts from others, while the writer still sees them.
  await send('POST', 'v1/rededa/kejcrmuser/updateUserData', { ispersonaldynamic: 0 })
  expect(await texts(XIAOMAN, otherToken)).toEqual([])
  expect(await texts(XIAOMAN)).toContain('给 0')
})

it('lets only the writer change a post, and only accepts the writer’s own pictures', async () => {
  const { id } = await newestOf(XIAOMAN)
  expect(await send('POST', pathOf('edit'), { id, ...post('改') }, otherToken)).toMatchObject({ code: 0 })
  expect(await send('POST', pathOf('del'), { ids: id }, otherToken)).toMatchObject({ code: 0 })
  // No such file was uploaded, so the address is refused although it lies in the writer's own
  // folder.
  const images = '/uploads/user/1/none.png'
  expect(await send('POST', pathOf('add'), post('', { images }))).toMatchObject({ msg: '图片不存在，请重新上传' })
  expect(await send('POST', pathOf('add'), post(''))).toMatchObject({ code: 1 })
  // One character over the limit of 2000.
  expect(await send('POST', pathOf('add'), post('长'.repeat(2001)))).toMatchObject({ msg: '内容不能超过2000字' })
})

it('shows the home page after the first post was deleted', async () => {
  // The home page must not depend on the seeded post with id 1 still being there.
  await send('POST', pathOf('del'), { ids: 1 })
  expect(await send('GET', 'v1/rededa/user/user/index', { user_id: XIAOMAN })).toMatchObject({ code: 1 })
})

it('publishes a draft once, even if several windows have it open', async () => {
  await send('POST', pathOf('addDraft'), post('草稿', { visible: 1 }))
  const { data: draft } = await send('GET', pathOf('getDraft'))
  expect(draft).toMatchObject({ content: '草稿', images: '', visible: 1 })
  await send('POST', pathOf('editDraft'), { id: draft.id, ...post('写好了') })
  // Another user can't publish the draft, even with its id.
  expect(await send('POST', pathOf('release'), { id: draft.id }, otherToken)).toMatchObject({ code: 0 })
  // The second attempt reports success as well, since the draft is published as wished, but the
  // count below shows that it adds no second post.
  for (let time = 0; time < 2; time++)
    expect(await send('POST', pathOf('release'), { id: draft.id })).toMatchObject({ code: 1 })
  expect((await texts(XIAOMAN)).filter((text: string) => text === '写好了')).toHaveLength(1)

  // The other window is informed that the draft was published, instead of saving to a draft that nobody sees.
  expect(await send('POST', pathOf('editDraft'), { id: draft.id, ...post('又改了') })).toMatchObject({ code: 0 })
  // A published draft is no longer offered for editing, and clearing when there is none still
  // succeeds.
  expect((await send('GET', pathOf('getDraft'))).data).toBeNull()
  expect(await send('POST', pathOf('clearDraft'))).toMatchObject({ code: 1 })
})

it('notifies the right users of comments, replies and likes', async () => {
  await send('POST', pathOf('add'), post('今天很乖'))
  const { id } = await newestOf(XIAOMAN)
  // An empty commentid comments on the post itself, while an id makes it a reply to that comment.
  const say = (content: string, commentid: number | '', user: string) =>
    send('POST', 'v1/rededa/user/dynamiccomment/add', { aid: id, content, commentid }, user)
  // A rootid of 0 lists the comments on the post, and the id of a comment lists the replies below
  // it. The reader is the second user, which matters for isUp.
  const comments = async (rootid = 0) => {
    const query = { u: 0, aid: id, rootid, parentid: 0, son: 1, page: 1, search: '', sort: '', order: 'asc' }
    return (await send('GET', 'v1/rededa/user/dynamiccomment/index', query, otherToken)).data?.data
  }
  await say('真的吗？'.repeat(100), '', otherToken)
  const [comment] = await comments()
  expect((await notices(token))[0]).toMatchObject({
    title: '陈默和豆包 评论了你的动态',
    url: `/pages/user/homepage/user/dynamicDetail?id=${id}&aid=${comment.id}`,
  })

  await say('真的。', comment.id, token)
  // Answers the reply, not the comment, so its cname has to say whom it addresses. Both replies
  // still appear in one flat list below the first comment.
  await say('不信。', (await comments(comment.id))[0].id, otherToken)
  // The address in a notice for another user opens the post without the controls for changing it.
  const page = `/pages/user/homepage/user/dynamicDetail?id=${id}`
  expect((await notices(otherToken))[0]).toMatchObject({ title: '林小满 回复了你的评论', url: page })
  expect((await comments())[0].lower).toMatchObject({
    total: 2,
    data: [
      { content: '真的。', cname: '' },
      { content: '不信。', cname: '回复 林小满：' },
    ],
  })

  // The same call adds a like and takes it back, so calling it twice brings the count from 1 to 0.
  const like = () => send('POST', 'v1/rededa/user/dynamiccommentlike/addOrCancelUp', { id: comment.id })
  await like()
  expect((await notices(otherToken))[0]).toMatchObject({ title: '林小满 赞了你的评论', url: page })
  // The like counts, but isUp stays 0, because the list is read by the second user and the writer
  // gave the like.
  expect((await comments())[0]).toMatchObject({ up: 1, isUp: 0 })
  await like()
  expect((await comments())[0]).toMatchObject({ up: 0 })

  // A deleted post accepts no more comments, even from someone who still has its id.
  await send('POST', pathOf('del'), { ids: id })
  expect(await say('还在吗？', '', otherToken)).toMatchObject({ code: 0, msg: '该动态已删除或不可查看' })
})
