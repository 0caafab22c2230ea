/** A request that the server turns down: the app acts on the code and shows the message. */
export class Refusal extends Error {
  constructor(
    readonly code: number,
    message: string,
  ) {
    super(message)
  }
}
