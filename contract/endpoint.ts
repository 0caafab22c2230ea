import type { Codec, Draft } from './codec'

export interface EndpointOptions {
  /** Which headers about the device the app updates before it sends the request. */
  header?: 'device' | 'version' | 'activation'
  /**
   * For requests that the server must not carry out twice or late, such as purchases and calls. If the reply gets lost,
   * the app repeats the request with the same signature, and the server only repeats its reply. While the device is
   * offline, the request fails instead of waiting.
   */
  once?: boolean
  /** Requests to this path wait for one another, so that the user's last change is the one that stays. */
  inOrder?: boolean
}

/** Milliseconds for which a signed request is valid, and a repeat gets the same reply as the first try. */
export const SIGNATURE_HOLDS = 300_000

/**
 * A header of every reply of a server that repeats its reply to a repeated request, and that reads `Request-Lost`. The
 * app repeats `once` requests only for such a server.
 */
export const KNOWS_REPEATS = 'Knows-Repeats'

/** How many requests without a reply the header `Request-Lost` can name. If there are more, it names the newest. */
export const MOST_LOST = 100

/** The most people about whom one `getChatDialogInfo` request can ask. */
export const MOST_CARDS = 200

export interface SendOptions {
  /** The reply is used even if the session has ended meanwhile. */
  anySession?: boolean
  /** The browser sends the request even if the user closes the window. */
  keepalive?: boolean
  /** Aborts the request. If the aborted request arrives after the app's next one, the server ignores it. */
  signal?: AbortSignal
}

interface Description<Req, Rsp> extends EndpointOptions {
  path: string
  request: Codec<Req>
  reply: Codec<Rsp>
}

type Send<Req, Rsp> = [Req] extends [void]
  ? (body?: undefined, options?: SendOptions) => Promise<Rsp>
  : (body: Draft<Req>, options?: SendOptions) => Promise<Rsp>

/** Describes one path of the server. In the app, calling it sends the request. */
export type Endpoint<Req, Rsp> = Description<Req, Rsp> & Send<Req, Rsp>

/** Sends the requests. The app's transport replaces `send`. */
export const wire = {
  send(endpoint: Description<unknown, unknown>, _body: unknown, _options?: SendOptions): Promise<unknown> {
    throw new Error(`nothing sends ${endpoint.path}`)
  },
}

/* @__NO_SIDE_EFFECTS__ */
export function endpoint<Req, Rsp>(
  path: string,
  request: Codec<Req>,
  reply: Codec<Rsp>,
  options: EndpointOptions = {},
): Endpoint<Req, Rsp> {
  const described = { path, request, reply, ...options }
  const send = (body: unknown, options?: SendOptions) =>
    wire.send(described as Description<unknown, unknown>, body, options)
  return Object.assign(send, described) as unknown as Endpoint<Req, Rsp>
}

/** No request body, or a reply that nobody reads. */
export const nothing: Codec<void> = { read: () => undefined, write: () => undefined }

/** A reply without a record: the decoded JSON as it came, or an empty text. */
export const raw: Codec<unknown> = { read: (value) => value, write: (value) => value }
