import { $api } from '@/common/request/request'
import { paged, type Id } from '@/types/common'
import { GroupLogistics, GroupOrder, GroupOrderRow, GroupTeam, type GroupComment } from '@/types/groups'

/** The user's orders of shops' goods, bought alone or in a team. */

const urlOf = (call: string) => `/v1/vururada/groups/order/${call}`

/** Returns the orders in a state; 0 for all. */
export const getGroupOrders = (state: number, page: number) =>
  $api.get({ url: urlOf('getOrderList'), reads: paged(GroupOrderRow), data: { state, page } })

export const getGroupOrder = (id: Id | undefined) =>
  $api.get({ url: urlOf('getOrderInfo'), reads: GroupOrder, data: { id } })

export const cancelGroupOrder = (id: Id) => $api.post({ url: urlOf('cancelOrder'), data: { id } })
export const confirmGroupOrder = (id: Id) => $api.post({ url: urlOf('confirmOrder'), data: { id } })
export const deleteGroupOrder = (id: Id) => $api.post({ url: urlOf('delOrder'), data: { id } })

export const moveGroupOrder = (id: Id, address_id: Id) =>
  $api.post({ url: urlOf('editOrderAddress'), data: { id, address_id } })

export const getGroupLogistics = (id: Id | undefined) =>
  $api.post({ url: urlOf('getLogistics'), reads: GroupLogistics, data: { id } })

export const commentGroupOrder = (comment: GroupComment) =>
  $api.post({ url: urlOf('commentOrder'), data: { ...comment } })

/** Returns the team with the `group_no` of an order line. */
export const getGroupTeam = (group_no: Id | undefined) =>
  $api.get({ url: '/v1/vururada/groups/team/getGroupsDetails', reads: GroupTeam, data: { id: group_no } })
