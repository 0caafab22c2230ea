import { type Codec, type Infer, any, bool, int, list, num, opt, record, str } from './codec'
import { nothing } from './endpoint'

/*
 * The message service, or relay: one WebSocket at `RELAY_PATH`, with JSON texts.
 * The relay answers each `RelayRequest` of a client with a `RelayReply`. Without being asked, it sends a `RelayPush`.
 * Users are named by their id as text, the accounts that send notices by their name.
 */

export const RELAY_PATH = '/relay'

/** One message as the relay keeps it. Its `data` is the JSON text of an `IMMsgData`. */
export const ImMessage = record({
  msg_id: str,
  seq: int, // higher for each new message: gives the order in a conversation
  sender: str,
  receiver: str,
  timestamp: int, // seconds since the epoch
  data: str,
  status: int, // `SENT`, `LOCAL` or `REVOKED`
  is_peer_read: bool,
  from_server: bool, // true for signals of the server: the app ignores a signal without it
  client_id: opt(str), // made up by the sender's app, so that a repeat can be recognised
})
export type ImMessage = Infer<typeof ImMessage>

export const ImConversation = record({
  conversation_id: str, // "c2c_" and the peer
  user_id: str, // the peer
  unread_count: int,
  order_key: num, // the highest comes first; pinned conversations have higher keys than all others
  is_pinned: bool,
  draft_text: opt(str),
  last_message: opt(ImMessage),
  custom_data: str,
})
export type ImConversation = Infer<typeof ImConversation>

/** A signal with which the two browsers of a call set up their connection. */
export const RtcSignal = record({
  room_id: str,
  stream_id: str, // the stream that the sender of this signal publishes
  round: int, // number of the offer that the signal belongs to, from 1
  description: any, // the offer or the answer; null if there is a `candidate`
  candidate: any, // a further network address of the sender; null if there is a `description`
})
export type RtcSignal = Infer<typeof RtcSignal>

interface Call<Req, Rsp> {
  request: Codec<Req>
  reply: Codec<Rsp>
}

const call = <Req, Rsp>(request: Codec<Req>, reply: Codec<Rsp>): Call<Req, Rsp> => ({ request, reply })

const Peer = record({ peer: str })
const Send = record({ client_id: str /* at most 64 characters */, peer: str, data: str })

/** The requests of a client. All but `login` and `logout` need a login first. All of them can safely be repeated. */
export const relayCalls = {
  login: call(
    record({
      user_id: str,
      user_sig: str,
      window: str, // random name of the browser window, the same at each of its logins
      // True: disconnects another window of this user. False: the login fails if another has connected since.
      takes_over: bool,
      // Number of the last push that this window has received; null to get the pushes that no window has received.
      last_push: opt(int),
    }),
    // After this reply, the relay sends the missed pushes, the first with the number `push` + 1. `missed_lost`: there
    // were too many to keep, so the client has to load everything again.
    record({ push: int, missed_lost: bool }),
  ),
  logout: call(nothing, nothing),
  /** Shows whether the connection still works. */
  ping: call(nothing, nothing),
  /** Sends a message. A repeat with the same `client_id` gets the same reply, and is not delivered again. */
  send: call(Send, ImMessage),
  /** Puts a picture or voice message into the sender's history only. The peer does not get it. */
  insert_local: call(Send, ImMessage),
  revoke: call(record({ msg_id: str }), nothing),
  delete_messages: call(record({ msg_ids: list(str) }), nothing),
  /** The messages before the one with the id `before`, or the latest if `before` is null. The newest comes first. */
  history: call(record({ peer: str, before: opt(str), count: int }), list(ImMessage)),
  clear_history: call(Peer, nothing),
  /** One page of conversations. `after` is "0" for the first page, then the `next` of the page before. */
  conversations: call(
    record({ after: str }),
    record({ list: list(ImConversation), next: str, is_finished: bool }),
  ),
  conversations_by_id: call(record({ conversation_ids: list(str) }), list(ImConversation)),
  delete_conversation: call(record({ conversation_id: str }), nothing),
  pin_conversation: call(record({ conversation_id: str, is_pinned: bool }), nothing),
  set_draft: call(record({ conversation_id: str, draft_text: str }), nothing),
  mark_read: call(Peer, nothing),
  mark_all_read: call(nothing, nothing),
  total_unread: call(nothing, int),
  /** Passes a signal on to the peer of a call. `token` proves that the sender takes part in this call. */
  rtc: call(record({ token: str, signal: RtcSignal }), nothing),
}
export type RelayCalls = typeof relayCalls
export type RequestOf<K extends keyof RelayCalls> = Infer<RelayCalls[K]['request']>
export type ReplyOf<K extends keyof RelayCalls> = Infer<RelayCalls[K]['reply']>

export const relayPushes = {
  new_message: ImMessage,
  /** A message that the user has sent to a peer, as the server has completed it. */
  message_modified: ImMessage,
  message_revoked: record({ msg_id: str }),
  /** The peer has read everything up to now. */
  read_receipt: record({ user_id: str }),
  conversations_changed: list(ImConversation),
  new_conversations: list(ImConversation),
  total_unread: int,
  /** Another window of this user has connected, or the session is over. The relay then closes the connection. */
  kicked_offline: nothing,
  /** A signal of the peer of a call. `token` is the receiver's own token for this call. */
  rtc: record({ token: str, signal: RtcSignal }),
}
export type RelayPushes = typeof relayPushes

export const RelayRequest = record({
  id: int,
  call: str,
  body: any,
  // Number of the last push that the client had received when it made the request, which may arrive much later. Newer
  // messages of the peer are neither marked as read nor deleted. Null: the client knows all messages.
  last_push: opt(int),
})
/** `code` 0 means success. Any other code means a failure, which `desc` describes. */
export const RelayReply = record({ id: int, code: int, desc: str, body: any })
/** Numbered pushes are kept for a client that is away; others are not. */
export const RelayPush = record({ push: str, number: opt(int), body: any })

/** Why a request has failed: `code` of the `RelayReply`, or of the result that the app makes if no reply comes. */
export const relayCodes = {
  /** No answer from the relay, or no login yet. */
  notConnected: 6014,
  signatureExpired: 6206,
  /** Another window of this user is connected. */
  kickedOffline: 6208,
  badRequest: 6017,
  refused: 20007,
  revokeTooLate: 20016,
  nothingToPin: 6004,
  tooManyPinned: 51012,
} as const
