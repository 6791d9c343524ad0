import { ComplaintTarget, type ComplaintRequest } from '@/types/complaint'

type TargetField = Extract<keyof ComplaintRequest, `complaint_${string}`>

/** The targets of complaints, with the request field for their id. */
export const complaintTargets: Record<ComplaintTarget, { name: string; field: TargetField }> = {
  [ComplaintTarget.User]: { name: '用户', field: 'complaint_user_id' },
  [ComplaintTarget.Goods]: { name: '商品', field: 'complaint_goods_id' },
  [ComplaintTarget.Shop]: { name: '店铺', field: 'complaint_shop_id' },
  [ComplaintTarget.Group]: { name: '拼团', field: 'complaint_goods_id' },
  [ComplaintTarget.Agent]: { name: '客服', field: 'complaint_user_id' },
  [ComplaintTarget.Sitter]: { name: '伴宠师', field: 'complaint_user_id' },
  [ComplaintTarget.Order]: { name: '订单', field: 'complaint_order_id' },
}

/** Returns the target for a `type` in a page's address, or `undefined` if it is unknown. */
export const targetOf = (type = ''): (typeof complaintTargets)[ComplaintTarget] | undefined =>
  type.trim() ? complaintTargets[Number(type) as ComplaintTarget] : undefined
