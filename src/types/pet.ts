/** What a field of a pet holds. */
export type PetValue = string | number

/** A pet. The server describes its form, so there may be more fields than these. */
export interface PetRecord {
  id: number
  /** Its picture, as a path on the CDN. */
  avatar: string
  nickname?: PetValue
  /** 0 and 2 male, anything else female. */
  sex?: PetValue
  /** A date; 0 or empty when nobody knows. */
  birth?: PetValue
  /** What its owner tells of it. */
  petprofiles?: PetValue
  category?: PetValue
  variety?: PetValue
  /** In kilograms. */
  bodyweight?: PetValue
  [field: string]: PetValue | undefined
}

/** A field of the form, as the server describes it. */
export interface PetField {
  /** The field of the record that it fills. */
  name: string
  title: string
  type: 'image' | 'select' | 'string' | 'date' | 'text' | (string & {})
  /** What a select offers. */
  contentArr?: { label: string; value: PetValue }[]
  /** The same labels by their value, with those that are no longer offered. */
  content_list?: Record<string, string>
  /** What a select or a date shows before anything is chosen; "0" or empty for nothing. */
  value?: string
}
