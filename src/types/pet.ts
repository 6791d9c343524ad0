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
 * A pet. The server defines the fields of the pet form, so there can be more fields than these. All values are sent
 * back unchanged.
 */
export interface PetRecord extends Read<typeof petRecord> {
  /** Path of the picture on the CDN. */
  avatar?: string
  nickname?: PetValue
  /** 0 and 2 for male, anything else for female. */
  sex?: PetValue
  /** A date; 0 or empty if unknown. */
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

/** Pages with a list of pets expose this to the pet form. `getlist` reloads the list. */
export interface PetList {
  getlist: (source: string, kind: string) => unknown
}

/** A field of the pet form, defined by the server. */
export const PetField = record({
  /** Name of the field in the pet's record. */
  name: needed(text),
  title: text,
  type: text as Reader<'image' | 'select' | 'string' | 'date' | 'text' | (string & {})>,
  /** The options of a select. */
  contentArr: optional(list(record({ label: text, value: anything as Reader<PetValue> }))),
  /** The labels of all options by value, including options that are no longer available. */
  content_list: optional(byName(text)),
  /** The initial value of a select or date field; "0" or empty for none. */
  value: optional(text),
})
export interface PetField extends Read<typeof PetField> {}
