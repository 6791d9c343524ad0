/** A service of the phone that failed or was called off. Its message is what the user may read. */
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

export const cancelled = (message: string) => new PhoneFailure(message, -2, true)
