/** The pages that users open most often from the home page. */
export const firstTaps = [
  'pages/petservices/product/goods',
  'pages/user/address/choosecity',
  'pages/petservices/product/search',
  'pages/service/user',
  'pages/petservices/servicesorder/order',
  'pages/notice/tvm-notice',
]

/** The most visited pages. The build minimises the number of files that they load. */
export const mainPages = [
  ...firstTaps,
  'pages/petservices/cart',
  'pages/petservices/servicesorder/addorder',
  'pages/petservices/money/pay',
  'pages/petservices/servicesorder/details',
  'pages/apps/groups/goods',
]

/**
 * The pages that users share most. Their files are loaded along with the start script, and so are their first requests
 * (see `index.html`). They open before the list of all pages has loaded (see `main.ts`).
 */
export const pagesOfLinks = ['pages/petservices/product/goods', 'pages/apps/groups/goods']
