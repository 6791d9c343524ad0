/*
 * Reads and changes the user's group orders, and looks up a team. Calls that return data name
 * their result in a type argument and list expected fields in `shape`. The type argument vanishes
 * at run time, so the two must be kept in step by hand.
 */
import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { GroupComment, GroupLogistics, GroupOrder, GroupOrderRow, GroupTeam } from '@/types/groups'

/** What the user has bought of shops, alone or in a group. */

type Id = number | string

/**
 * `of('delOrder')` gives "/v1/vururada/groups/order/delOrder". `getGroupTeam` lies outside this
 * prefix and spells out its path.
 */
const of = (call: string) => `/v1/vururada/groups/order/${call}`

/** `state` 0 asks for all. */
export const getGroupOrders = (state: number, page: number) =>
  $api.get<PagedResult<GroupOrderRow>>({ url: of('getOrderList'), shape: 'page', data: { state, page } })

export const getGroupOrder = (id: Id | undefined) =>
  $api.get<GroupOrder>({ url: of('getOrderInfo'), shape: ['id', 'state', 'goods[]', 'pay', 'address'], data: { id } })

export const cancelGroupOrder = (id: Id) => $api.post({ url: of('cancelOrder'), data: { id } })
export const confirmGroupOrder = (id: Id) => $api.post({ url: of('confirmOrder'), data: { id } })
export const deleteGroupOrder = (id: Id) => $api.post({ url: of('delOrder'), data: { id } })

export const moveGroupOrder = (id: Id, address_id: Id) =>
  $api.post({ url: of('editOrderAddress'), data: { id, address_id } })

/**
 * Sent as a POST although it only fetches data, unlike the other reads here.
 */
export const getGroupLogistics = (id: Id | undefined) =>
  $api.post<GroupLogistics>({ url: of('getLogistics'), shape: ['kuaidi', 'express[]'], data: { id } })

/**
 * Spreading copies the comment's top-level fields into a new object; nested values are still
 * shared with the caller.
 */
export const commentGroupOrder = (comment: GroupComment) => $api.post({ url: of('commentOrder'), data: { ...comment } })

/** By the number that a line of an order names. */
export const getGroupTeam = (group_no: Id | undefined) =>
  $api.get<GroupTeam>({
    url: '/v1/vururada/groups/team/getGroupsDetails',
    shape: ['id', 'state', 'team[]', 'user', 'orderGoods'],
    data: { id: group_no },
  })
