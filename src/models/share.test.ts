/*
 * Covers sharing from the list of entries on a phone to the fields of the request and the reasons
 * that prevent it. The request and obstacle cases spread one `content` object and override single
 * fields, so its values reappear in their expected results.
 */
import { expect, test } from 'vitest'
import { appstc } from '@/common/images'
import { shareEntries, shareObstacle, shareRequest, type ShareContent } from './share'

const content: ShareContent = {
  type: 0,
  title: '上门喂猫',
  summary: '每次 30 分钟',
  image: ['https://cdn.example/a.png?w=50', 'https://cdn.example/b.png?w=50'],
  href: 'https://m.example/goods?id=7',
  miniProgram: { id: 'gh_1', path: 'pages/petservices/product/goods' },
}
const { title, summary, href } = content
/**
 * Equals the first picture of `content`, since the second is never shared. It is expected
 * unchanged even for type 0, which asks `oss` for size 50.
 */
const imageUrl = 'https://cdn.example/a.png?w=50'

// The order comes from the table of entries, not from `services`: 'sinaweibo' is passed last but
// precedes QQ. 'weixin' yields two entries, and 'other' matches none.
test.each([
  [['weixin'], false, '微信好友 微信朋友圈 生成海报 链接'],
  [['qq', 'other', 'sinaweibo'], true, '新浪微博 QQ 生成海报 链接 举报'],
  [[], false, '生成海报 链接'],
])('a phone with %o has the entries in their fixed order', (services, isReport, names) => {
  expect(
    shareEntries(services, isReport)
      .map(({ name }) => name)
      .join(' '),
  ).toBe(names)
})

test.each([
  ['weixin', 0, { title, summary, imageUrl, href }],
  ['weixin', 1, { summary }],
  ['qq', 1, { summary, title, href }],
  ['weixin', 2, { imageUrl }],
  ['weixin', 5, { title, imageUrl, miniProgram: { ...content.miniProgram, webUrl: href, type: 0 } }],
] as const)('%s gets the fields for type %i', (id, type, parts) => {
  expect(shareRequest({ id }, { ...content, type })).toEqual({ provider: id, scene: 'chat', type, ...parts })
})

test('a link has a small picture, and a shared picture has its full size', () => {
  // A single text works like a list, because `[image].flat()[0]` unwraps both.
  const sizeOf = (type: number) => shareRequest({ id: 'weixin' }, { ...content, image: '/a.png', type }).imageUrl
  expect(sizeOf(0)).toContain('w_150,h_150')
  expect(sizeOf(2)).not.toContain('resize')
})

test('a card without a picture shows the app’s logo, other types require one', () => {
  const bare = { ...content, image: [] }
  expect(shareRequest({ id: 'weixin' }, { ...bare, type: 5 }).imageUrl).toBe(appstc('/qrcode/logo.png'))
  expect(shareObstacle(bare)).toBe('分享图片不能为空')
  // The title is checked before the picture, and type 1 needs no picture.
  expect(shareObstacle({ ...bare, type: 1, title: '' })).toBe('分享内容不能为空')
  expect(shareObstacle({ ...bare, type: 1 })).toBeUndefined()
})
