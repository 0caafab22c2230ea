import type { Codec } from './codec'

export interface EndpointOptions {
  /** Headers that must be fresh before the request is sent. */
  header?: 'device' | 'version' | 'activation'
  /** Spends, places, answers or ends something: never sent a second time after the network came back. */
  once?: boolean
}

export interface Endpoint<Req, Rsp> extends EndpointOptions {
  path: string
  request: Codec<Req>
  reply: Codec<Rsp>
}

export const endpoint = <Req, Rsp>(
  path: string,
  request: Codec<Req>,
  reply: Codec<Rsp>,
  options: EndpointOptions = {},
): Endpoint<Req, Rsp> => ({ path, request, reply, ...options })

/** No request body, or a reply that nobody reads. */
export const nothing: Codec<void> = { read: () => undefined, write: () => undefined }

/** A reply without a record: the decoded JSON as it came, or an empty text. */
export const raw: Codec<unknown> = { read: (value) => value, write: (value) => value }
