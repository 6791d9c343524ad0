import { OrderState, type ServiceOrder } from '@/types/order'

const open: OrderState[] = [OrderState.Unpaid, OrderState.Paid, OrderState.Assigned]

/** The user can still choose among the offers of carriers, also anew once one has given the paid order back. */
export const canChoose = ({ state, peisongid }: Pick<ServiceOrder, 'state' | 'peisongid'>) =>
  open.includes(state) && !peisongid
