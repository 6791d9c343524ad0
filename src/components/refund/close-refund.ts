import { closeRefund } from '@/api/refund'
import { events } from '@/common/events'
import { modal, toast } from '@/platform/ui'
import { useStatistics } from '@/store/modules/statistics'
import type { ServiceRefund } from '@/types/refund'

export async function isSureToClose() {
  const isSure = await modal({ title: '提示', content: '关闭退款后，不能再次发起退款，是否确认关闭退款' })
  if (!isSure) toast('已取消')
  return isSure
}

/**
 * Closes a refund after the user has confirmed. Open pages reload it even if this fails, because it must have changed.
 */
export async function askToClose({ id, order_id }: Pick<ServiceRefund, 'id' | 'order_id'>) {
  if (!(await isSureToClose())) return
  await closeRefund(id).finally(() => events.emit('ordermoved', { modules_id: order_id }))
  useStatistics().add('order', { customer: -1 })
  toast('退款已关闭')
}
