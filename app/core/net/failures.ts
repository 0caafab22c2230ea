/** The server answered with a code other than 200. Its reaction has run and the user has been told. */
export class ServerRefusal extends Error {
  readonly err = '服务器返回错误'
  constructor(
    readonly code: number,
    readonly reason: string,
  ) {
    super(`${code} ${reason}`)
  }
}

/** No usable answer: no connection, or an HTTP status other than 200. */
export class TransportFailure extends Error {
  constructor(
    what?: string,
    /**
     * Of a `once` request: asks what has become of it. Resolves with its reply, or with null when it never counted and
     * never will. Fails with `Unknowable` when it is too late to ask, and otherwise as every request does.
     */
    readonly settle?: () => Promise<unknown>,
  ) {
    super(what)
  }
}

/** The server does not remember any more what has become of a request. */
export class Unknowable extends Error {}

/** The account has changed since the request was sent: nobody is to hear of it. */
export class StaleReply extends Error {}

/** The app itself refused to do this now, and has told the user why. */
export class Declined extends Error {}

/** The user has been told of it, or need not know. */
export const isTold = (error: unknown): boolean =>
  [ServerRefusal, StaleReply, Declined].some((kind) => error instanceof kind)

/** An expected end of a request: the user has been told, or need not know. */
export const isRequestFailure = (error: unknown): boolean =>
  [ServerRefusal, TransportFailure, StaleReply].some((kind) => error instanceof kind)
