/** A service of the phone that failed or was called off. Its message is meant for the user. */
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

/** Code of a failure after which nobody knows what has happened. */
export const NO_ANSWER = -3

export const cancelled = (message: string) => new PhoneFailure(message, -2, true)
