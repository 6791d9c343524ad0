/** An entry of the user centre, which leads to a page or does something. */
export interface UserEntry {
  label: string
  /** Stands above the label: a count or an amount, an icon of the kit, or the address of a picture. */
  value?: number | string
  icon?: string
  picture?: string
  /** Shown when there is something to tell. */
  badge?: number | string
  dot?: boolean
  tag?: string
  /** Opened for logged-in users; a guest comes to the login. */
  url?: string
  /** Guests may open it too. */
  forGuests?: boolean
  /** In place of opening a page. */
  action?: () => unknown
}
