import {
  anything,
  byName,
  list,
  needed,
  number,
  openRecord,
  optional,
  record,
  text,
  type Read,
  type Reader,
} from './reader'

/** The value of a field in a pet's record. */
export type PetValue = string | number

const petRecord = openRecord({ id: needed(number) })

/**
 * A pet. The server describes its form, so there may be more fields than these; each holds what the server has written,
 * and goes back as it came.
 */
export interface PetRecord extends Read<typeof petRecord> {
  /** Path of the picture on the CDN. */
  avatar?: string
  nickname?: PetValue
  /** 0 and 2 male, anything else female. */
  sex?: PetValue
  /** A date; 0 or empty when nobody knows. */
  birth?: PetValue
  /** The owner's description of the pet. */
  petprofiles?: PetValue
  category?: PetValue
  variety?: PetValue
  /** In kilograms. */
  bodyweight?: PetValue
  [field: string]: PetValue | undefined
}
export const PetRecord: Reader<PetRecord> = petRecord

/** Pages that list the user's pets offer this to the pet form, which has the list loaded again. */
export interface PetList {
  getlist: (source: string, kind: string) => unknown
}

/** A field of the form, as the server describes it. */
export const PetField = record({
  /** The field of the record that it fills. */
  name: needed(text),
  title: text,
  type: text as Reader<'image' | 'select' | 'string' | 'date' | 'text' | (string & {})>,
  /** The options of a select. */
  contentArr: optional(list(record({ label: text, value: anything as Reader<PetValue> }))),
  /** The labels of all options by their value, also of those that are no longer offered. */
  content_list: optional(byName(text)),
  /** What a select or a date shows before anything is chosen; "0" or empty for nothing. */
  value: optional(text),
})
export interface PetField extends Read<typeof PetField> {}
