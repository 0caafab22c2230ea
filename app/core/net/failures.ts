/** What the user reads if the server refuses without a reason. */
export const NO_REASON = '操作失败,请稍后重试'

/**
 * The server has refused the request: its reply has a code other than 200. `hooks.refused` has already reacted, which
 * usually tells the user.
 */
export class ServerRefusal extends Error {
  readonly err = '服务器返回错误'
  readonly reason: string
  constructor(
    readonly code: number,
    reason: string,
  ) {
    super(`${code} ${reason}`)
    this.reason = reason || NO_REASON
  }
}

/** No usable reply: no connection, no reply in time, an HTTP status other than 200, or a text that is not JSON. */
export class TransportFailure extends Error {
  constructor(
    what?: string,
    /**
     * Only for `once` requests: asks the server what has become of the request. Gives its reply, or null if the server
     * has not received the request and will refuse it from now on. Fails with `Unknowable` if it is too late to ask or
     * the server cannot tell, and for the same reasons as any other request. `patience` replaces the usual limit of 30
     * seconds.
     */
    readonly settle?: (patience?: AbortSignal) => Promise<unknown>,
  ) {
    super(what)
  }
}

/** The server cannot tell what has become of a request, or does not remember it any more. */
export class Unknowable extends Error {}

/** The session has ended since the request was sent: its reply is dropped, and the user is told nothing. */
export class StaleReply extends Error {}

/** The app itself has refused or stopped an action, for example after the back key. The user knows why. */
export class Declined extends Error {}

/** Whether a failure needs no message any more: the user has been told, or need not know. */
export const isTold = (error: unknown): boolean =>
  [ServerRefusal, StaleReply, Declined].some((kind) => error instanceof kind)

/** Whether an error is a failed request, which is no bug of the app. */
export const isRequestFailure = (error: unknown): boolean =>
  [ServerRefusal, TransportFailure, StaleReply].some((kind) => error instanceof kind)
