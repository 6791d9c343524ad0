/*
 * Builds the service reports of an order from its stored state and seeded texts and pictures;
 * nothing is saved here. An order with a transport yields at most one report, made from the
 * journey's log. Any other order yields one per served visit, with material chosen by the order's
 * category.
 */
import type { ReportGroup, ReportMedia, ServiceReport } from '../../src/types/report'
import { timeFormat } from '../../src/common/time'
import { seededReports, transportReport } from '../seeds/report'
import { categoryOf, thumbOf, type Order } from './order'
import { driveVideo } from './video'

/** The reports of sitters about visits, and of carriers about transports. */

const picture = (url: string): ReportMedia => ({ type: 'img', content: { url } })
const scenePicture = (number: number) => picture(`/uploads/scene/${number}.png`)

/**
 * No pictures give an empty list, not a group with an empty `url`.
 */
const group = (...url: ReportMedia[]): ReportGroup => (url.length ? [{ url }] : [])

/** Returns the carrier's report, with a line for each stage of the journey so far. */
function journeyReport({ id: order_id, visits, transport, hasPet }: Order): ServiceReport[] {
  const [visit] = visits
  const { collected, delivered } = transportReport
  // Without a visit there is no id or date to report under, and an empty log means nothing has
  // happened yet.
  if (!visit || !transport?.log.length) return []
  const { id, servicedate, doortime } = visit
  return [
    {
      ...{ id, order_id, servicedate, doortime },
      content: transport.log
        .map(({ time, stage }) => `${timeFormat(time, 'mm-dd hh:MM')} ${transportReport[stage].text}`)
        .join('\n'),
      beforeservice: group(...collected.pictures.map(scenePicture)),
      serviceprocess: [],
      afterservice: group(...(hasPet ? [] : delivered.pictures.map(scenePicture))),
    },
  ]
}

/** Newest first. */
export function reportsOf(order: Order): ServiceReport[] {
  if (order.transport) return journeyReport(order)
  const category = categoryOf(order)
  // A category that no seed lists falls back to the last seed.
  const { before, during, after, video, texts } =
    seededReports.find(({ categories }) => categories.includes(category)) ?? seededReports.at(-1)!
  // `at` counts served visits before the reversal, so a later visit doesn't change the texts of
  // earlier ones. With 3 texts, the fourth served visit gets `texts[0]` again.
  return order.visits
    .filter(({ servedAt }) => servedAt)
    .map(({ id, servicedate, doortime }, at) => ({
      id,
      order_id: order.id,
      servicedate,
      doortime,
      content: texts[at % texts.length]!,
      beforeservice: group(...before.map(scenePicture)),
      serviceprocess: group(
        ...(during?.map(scenePicture) ?? [picture(thumbOf(order))]),
        ...(video ? [{ type: 'video' as const, content: driveVideo(video) }] : []),
      ),
      afterservice: group(...after.map(scenePicture)),
    }))
    .reverse()
}
