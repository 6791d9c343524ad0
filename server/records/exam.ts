import { state } from '../base/world'
import type { Account } from './account'

/** A marked answer sheet. */
interface Sheet {
  id: number
  user_id: number
  paper: number
  score: number
  rightnum: number
  seconds: number
}

/** Newest first. */
export const sheets = state((): Sheet[] => [])

export const newestSheet = (user: Account, paper: number) =>
  sheets().find((sheet) => sheet.user_id === user.id && sheet.paper === paper)

/** Returns the user's latest score in an exam, or undefined if the user hasn't taken it. */
export const examScore = (user: Account, paper: number) => newestSheet(user, paper)?.score
