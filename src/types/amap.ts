import { list, openRecord, record, text } from './reader'

/** What AMap's web service answers. It writes an empty list where a text is missing. */

/** A suggested place. */
export const AmapTip = openRecord({
  name: text,
  district: text,
  address: text,
  /** Longitude and latitude joined by a comma; empty for what is no place, such as a bus line. */
  location: text,
})

export const AmapAddress = openRecord({ regeocode: openRecord({ formatted_address: text }) })

export const AmapDrive = record({
  route: record({
    paths: list(
      record({
        steps: list(
          record({
            instruction: text,
            /** Points of longitude and latitude, joined by ";". */
            polyline: text,
          }),
        ),
      }),
    ),
  }),
})
