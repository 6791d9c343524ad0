import { closeRefund } from '@/api/refund'
import { events } from '@/common/events'
import { modal, toast } from '@/platform/ui'
import { useStatistics } from '@/store/modules/statistics'
import type { ServiceRefund } from '@/types/refund'

/** Asks the user, and takes the refund back. Answers whether it is closed. */
export async function askToClose({ id, order_id }: Pick<ServiceRefund, 'id' | 'order_id'>): Promise<boolean> {
  const isSure = await modal({ title: '提示', content: '关闭退款后，订单恢复到申请前的状态，是否确认关闭退款' })
  if (!isSure) {
    void toast('已取消')
    return false
  }
  await closeRefund(id)
  useStatistics().add('order', { customer: -1 })
  events.emit('ordermoved', { modules_id: order_id })
  void toast('退款已关闭')
  return true
}
