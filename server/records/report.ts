import { OrderType } from '../../src/types/order'
import type { ReportGroup, ReportMedia, ServiceReport } from '../../src/types/report'
import { seededReports, transportReport } from '../seeds/report'
import { categoryOf, type Order } from './order'
import { driveVideo } from './video'

/** What the sitter reports of each visit. */

const moment = (number: number): ReportMedia => ({ type: 'img', content: { url: `/uploads/scene/${number}.png` } })

const group = (...url: ReportMedia[]): ReportGroup => (url.length ? [{ url }] : [])

/** Newest first. */
export function reportsOf(order: Order): ServiceReport[] {
  const category = categoryOf(order)
  const { before, during, after, video, texts } =
    order.ordertype === OrderType.Transport
      ? transportReport
      : (seededReports.find(({ categories }) => categories.includes(category)) ?? seededReports.at(-1)!)
  return order.visits
    .filter(({ servedAt }) => servedAt)
    .map(({ id, servicedate, doortime }, at) => ({
      id,
      order_id: order.id,
      servicedate,
      doortime,
      content: texts[at % texts.length]!,
      beforeservice: group(...before.map(moment)),
      serviceprocess: group(
        ...during.map(moment),
        ...(video ? [{ type: 'video' as const, content: driveVideo(video) }] : []),
      ),
      afterservice: group(...after.map(moment)),
    }))
    .reverse()
}
