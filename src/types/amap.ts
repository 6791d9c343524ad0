import { list, openRecord, record, text } from './reader'

/** Responses of AMap's web service. It sends an empty list in place of a missing text. */

/** A suggested place. */
export const AmapTip = openRecord({
  name: text,
  district: text,
  address: text,
  /** Longitude and latitude joined by a comma; empty for suggestions that aren't places, such as bus lines. */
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
