/** A phone service that failed or was cancelled. Its message is meant for the user. */
export class PhoneFailure extends Error {
  override readonly name: string = 'PhoneFailure'

  constructor(
    message: string,
    readonly code = -1,
    readonly cancelled = false,
  ) {
    super(message)
  }
}

/** The code of a failure with an unknown outcome. */
export const UNKNOWN_OUTCOME = -3

export const cancelled = (message: string) => new PhoneFailure(message, -2, true)
