/*
 * Starts a call through a `tel:` link, or on a desktop shows the number in a simulated service.
 */
import { simulateService } from './phone/simulate'
import { isDesktop } from './system'

export async function makeCall(number: string) {
  if (!isDesktop) {
    location.href = `tel:${number.replace(/[^\d+*#,]/g, '')}`
    return
  }
  await simulateService({
    service: '电话',
    lines: [number, '电脑上无法拨出，请用手机拨打'],
    outcomes: { 知道了: undefined },
  })
}
