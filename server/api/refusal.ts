/** Thrown to refuse a request of the app, which acts on the code and shows the message. */
export class Refusal extends Error {
  constructor(
    readonly code: number,
    message: string,
  ) {
    super(message)
  }
}
