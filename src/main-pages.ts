/** The pages that users mostly open first from the home page. */
export const firstTaps = [
  'pages/petservices/product/goods',
  'pages/user/address/choosecity',
  'pages/petservices/product/search',
  'pages/service/user',
  'pages/petservices/servicesorder/order',
  'pages/notice/tvm-notice',
]

/** The pages that customers open most. The build makes each of them ask for few files. */
export const mainPages = [
  ...firstTaps,
  'pages/petservices/cart',
  'pages/petservices/servicesorder/addorder',
  'pages/petservices/money/pay',
  'pages/petservices/servicesorder/details',
  'pages/apps/groups/goods',
]

/**
 * What friends send each other: the files of these pages come together with the start script. So do their first calls
 * (`index.html`), and they open before the list of all pages is there (`main.ts`).
 */
export const pagesOfLinks = ['pages/petservices/product/goods', 'pages/apps/groups/goods']
