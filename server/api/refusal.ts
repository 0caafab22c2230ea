/** A request that the server turns down: the app acts on the code and shows the message. */
export class Refusal extends Error {
  constructor(
    readonly code: number,
    message: string,
  ) {
    super(message)
  }
}

export const SESSION_OVER = 20205
export const NOT_ENOUGH_COINS = 120006
/** The name of the user has not been checked yet. */
export const NOT_VERIFIED = 120021
