import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { GroupLogistics, GroupOrder, GroupOrderRow, GroupTeam, type GroupComment } from '@/types/groups'

/** The user's orders at shops, bought alone or in a group. */

type Id = number | string

const urlOf = (call: string) => `/v1/vururada/groups/order/${call}`

/** `state` 0 asks for all. */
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

/** The team that a line of an order names by its `group_no`. */
export const getGroupTeam = (group_no: Id | undefined) =>
  $api.get({ url: '/v1/vururada/groups/team/getGroupsDetails', reads: GroupTeam, data: { id: group_no } })
