import { list, needed, number, record, text, type Read } from './reader'

/** The earliest year that users can choose in their profile. */
export const FIRST_YEAR = 1940

/** What users can change in their own profile. */
export interface UserProfile {
  nickname: string
  username: string
  bio: string
  /** 0 for female, 1 for male. */
  gender: number
  birthday: string
  /** The year in which the user began to keep pets; 0 if it isn't set. */
  clearertime: number
}

export const AppAbout = record({ name: text, logo: text, copyright: text })
export interface AppAbout extends Read<typeof AppAbout> {}

export const Theme = record({ id: needed(number), name: text, image: text, color: text })
export interface Theme extends Read<typeof Theme> {}

/** The user's community page exposes this to the page with the choice of backgrounds. */
export interface ThemeReceiver {
  editTheme: (theme: { url: string; color: string }) => unknown
}

/** The available backgrounds for a community profile, and the current one. */
export const ThemeCatalogue = record({
  user_no: text,
  user: record({ avatar: text, nickname: text }),
  image: text,
  color: text,
  list: list(Theme),
})
export interface ThemeCatalogue extends Read<typeof ThemeCatalogue> {}
