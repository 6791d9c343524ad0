import type { ServiceOrder } from '@/types/order'

/** What counts or names a record, in an order and in its parts. */
const numbers = new Set(
  [
    'id ordertype state status dispatchstate peisongid cityid courier_user_id',
    'createtime paymenttime delivertime taketime overduetime interventiontime intervention receiving comment',
    'address_id eaddress_id isaddress isorderaddtips isaddtip orderid OrderOfferResNum',
    'goods_id number refund_status refund_id refundid yearcard usercardid category',
    'keyhandovertype keyreturntype pettype watertype',
    'isyearcard isRefundCard iscomment iscommentnum servicereport issend cashback ordercancelnum orderrefundnum',
  ].flatMap((names) => names.split(' ')),
)

function counted(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(counted)
  if (!(value instanceof Object)) return value
  return Object.fromEntries(
    Object.entries(value).map(([name, part]) => [
      name,
      numbers.has(name) && typeof part === 'string' ? Number(part) : counted(part),
    ]),
  )
}

/** An order as the app reads it: the server may write its numbers as texts, and leave out remarks. */
export function readOrder(answer: ServiceOrder): ServiceOrder {
  const order = counted(answer) as ServiceOrder
  return { ...order, remarks: order.remarks ?? '' }
}
