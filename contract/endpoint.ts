import type { Codec, Draft } from './codec'

export interface EndpointOptions {
  /** Headers that must be fresh before the request is sent. */
  header?: 'device' | 'version' | 'activation'
  /**
   * Spends, places, answers or ends something: never sent anew after the network came back. When its reply gets lost,
   * the same signed request asks for it once more.
   */
  once?: boolean
  /** Sets something of the user's own. It waits for the answer to the one before, so that the last one is what stands. */
  inOrder?: boolean
}

/** So long after a request was signed the server takes it, and answers a repeat as it answered the first. */
export const SIGNATURE_HOLDS = 300_000

/** So many requests without an answer are named by the next one: older ones have run out by then. */
export const MOST_LOST = 100

/** Of so many people a chat's cards are told at once. */
export const MOST_CARDS = 200

export interface SendOptions {
  /** The reply counts whoever is signed in when it comes. */
  anySession?: boolean
  /** Lets the request outlive the page. */
  keepalive?: boolean
  /** Ends with the caller's patience: what has not reached the server by then is no longer wanted. */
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

/** How requests travel: filled in by the app's transport. */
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
