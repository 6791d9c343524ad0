/*
 * Opens pages with altered server answers and checks that they still show what they should. Each
 * entry of the table becomes one test: it names the address, the call whose answer is changed, the
 * change, and a text that must appear. The change is registered before the page opens, since it
 * has to be in place when the request is made. The last test follows the same path by hand,
 * because it checks a form rather than a text.
 */
import { changeResponse, expect, logIn, openWithData, test } from './world'

/** Other servers may omit fields that this one sends, or format them differently. */

type Data = Record<string, unknown>
/**
 * Expects a paged answer with its list under data. The fields beside the list stay as they are.
 */
const rows = (data: Data) => data.data as Data[]
const each = (change: (row: Data) => Data) => (data: Data) => ({ ...data, data: rows(data).map(change) })

/**
 * An entry with a sixth element is opened through openWithData, for a page that needs more than
 * its address.
 */
const cases: [
  what: string,
  address: string,
  call: string,
  change: (data: Data) => unknown,
  shows: string,
  given?: Parameters<typeof openWithData>[2],
][] = [
  [
    'accounts in a list are followed unless it says no',
    '/pages/apps/find/user/follow?id=TVM100001',
    'find/user/getList',
    each(({ isFollow: _, ...row }) => row),
    '取消',
  ],
  [
    'the author of a post isn’t followed unless it says so',
    '/pages/apps/find/details/details?id=1280',
    'find/find/getDetails',
    ({ isFollow: _, ...post }) => post,
    '关注',
  ],
  [
    'a home page of nobody is no failure',
    '/pages/user/homepage/user/index?id=2',
    'user/user/index',
    () => ({ nickname: '' }),
    '该用户状态异常',
  ],
  [
    'an appeal can be written where an empty list says that there is none',
    '/pages/user/account_appeal',
    'rededa.user.unlockuser/detail',
    () => [],
    '申诉描述',
  ],
  [
    'an order has a report unless its list says no',
    '/pages/petservices/servicesorder/order?state=8',
    'order/getorderlist',
    each((row) => ({ ...row, servicereport: { id: 7 } })),
    '服务报告',
  ],
  [
    'a comment is shown without the account that has written it',
    '/pages/apps/find/details/details?id=1280&afferent=comments',
    'find/comments/getList',
    () => ({ count: 1, list: [{ content: '真可爱', user: { nickname: '路人' } }] }),
    '真可爱',
  ],
  [
    'goods of one kind are ordered without its id',
    '/pages/apps/groups/order/confirm',
    'groups/order/getOrderGoodsList',
    (data) => {
      // Cuts the order down to the first product of the first shop and empties its sku.
      const [shop] = (data.orderData as { lists: { products: Data[] }[] }).lists
      return { ...data, orderData: { lists: [{ ...shop, products: [{ ...shop!.products[0], sku: [] }] }] } }
    },
    '单购价',
    { groupDrafts: [{ goods_id: 8, number: 1, sku_id: 801, groups_id: 0, ladder_id: null, type: 'alone' }] },
  ],
]

for (const [what, address, call, change, shows, given] of cases) {
  test(what, async ({ page }) => {
    await logIn(page)
    await changeResponse(page, call, change)
    await (given ? openWithData(page, address, given) : page.goto(address))
    await expect(page.getByText(shows).first()).toBeVisible()
  })
}

test('the form of a pet without texts counts as unchanged until the user types', async ({ page }) => {
  await logIn(page)
  await changeResponse(page, 'rededa.templateinfo/detail', (pet) => ({ ...pet, petprofiles: null, bodyweight: 4.5 }))
  await openWithData(page, '/pages/user/pet/addpet?type=update&id=1', {})
  const name = page.getByPlaceholder('请输入昵称')
  // Wait for the pet to load, or the step back would leave a form that is still blank and prove
  // nothing.
  await expect(name).not.toHaveValue('')
  // Neither the null text nor the numeric weight may count as an edit, so the form closes without
  // a question.
  await page.goBack()
  await expect(name).toBeHidden()
})
