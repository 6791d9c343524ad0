/** The limits of form fields. The server refuses more. */

/** Defaults for fields without a limit of their own. */
export const DEFAULT_MAX_LETTERS = 500
export const DEFAULT_MAX_PICTURES = 50

/** For texts without a limit in the form. The server refuses longer ones to protect its memory. */
export const LONGEST_TEXT = 5000

/**
 * The most letters per field. `reason` is why the user wants a refund or another sitter, `note` what the sitter should
 * know.
 */
export const mostLetters = {
  nickname: 32,
  bio: 100,
  reason: 200,
  note: 300,
  application: 300,
  message: 300,
  dynamic: 2000,
  comment: 200,
  liveTitle: 50,
  liveComment: 100,
}

export const mostPictures = { reason: 4, comment: 4, job: 5, report: 8 }
