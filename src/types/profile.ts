import { list, needed, number, record, text, type Read } from './reader'

/** The earliest year that a profile takes. */
export const FIRST_YEAR = 1940

/** What users can change in their own profile. */
export interface UserProfile {
  nickname: string
  username: string
  bio: string
  /** 0 女, 1 男. */
  gender: number
  birthday: string
  /** The year in which they began to keep pets, 0 when never set. */
  clearertime: number
}

export const AppAbout = record({ name: text, logo: text, copyright: text })
export interface AppAbout extends Read<typeof AppAbout> {}

export const Theme = record({ id: needed(number), name: text, image: text, color: text })
export interface Theme extends Read<typeof Theme> {}

/** The community page of a user offers this to the page on which its background is chosen. */
export interface ThemeReceiver {
  editTheme: (theme: { url: string; color: string }) => unknown
}

/** The backgrounds for a community profile, and the present one. */
export const ThemeCatalogue = record({
  user_no: text,
  user: record({ avatar: text, nickname: text }),
  image: text,
  color: text,
  list: list(Theme),
})
export interface ThemeCatalogue extends Read<typeof ThemeCatalogue> {}
