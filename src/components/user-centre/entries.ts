/** An entry of the user centre, which opens a page or runs an action. */
export interface UserEntry {
  label: string
  /** Shown above the label: a number, a Vant icon, or the address of a picture. */
  value?: number | string
  icon?: string
  picture?: string
  /** Marks at the corner of the icon. Only the first one that is set is shown. */
  badge?: number | string
  dot?: boolean
  tag?: string
  /** The page to open. Guests have to log in first. */
  url?: string
  /** Guests can open the page, too. */
  forGuests?: boolean
  /** Runs instead of opening a page. */
  action?: () => unknown
}
