import { type Codec, type Infer, any, bool, int, list, num, opt, record, str } from './codec'
import { nothing } from './endpoint'

/*
 * The message service: one WebSocket at `RELAY_PATH`, JSON texts.
 * The client sends `RelayRequest`, the relay answers each with a `RelayReply` and pushes `RelayPush` in between.
 * Users are named by their id as text, notice accounts by their name.
 */

export const RELAY_PATH = '/relay'

/** One message as the relay keeps it. Its `data` is the JSON text of an `IMMsgData`. */
export const ImMessage = record({
  msg_id: str,
  seq: int, // grows with every message of the relay: the order of a conversation
  sender: str,
  receiver: str,
  timestamp: int, // seconds since the epoch
  data: str,
  status: int, // `SENT`, `LOCAL` or `REVOKED`
  is_peer_read: bool,
  from_server: bool, // only these may carry signals
  client_id: opt(str), // the sender's own name for the send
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

/** How the two browsers of a call agree on their connection. */
export const RtcSignal = record({
  room_id: str,
  stream_id: str, // the one that the sender publishes
  round: int, // of offer and answer, from 1
  description: any, // the offer or the answer
  candidate: any, // or one more way to reach the sender
})
export type RtcSignal = Infer<typeof RtcSignal>

interface Call<Req, Rsp> {
  request: Codec<Req>
  reply: Codec<Rsp>
}

const call = <Req, Rsp>(request: Codec<Req>, reply: Codec<Rsp>): Call<Req, Rsp> => ({ request, reply })

const Peer = record({ peer: str })
const Send = record({ client_id: str /* at most 64 characters */, peer: str, data: str })

/** What a client may ask for. Everything but `login` needs a login first. All of it may be repeated harmlessly. */
export const relayCalls = {
  login: call(
    record({
      user_id: str,
      user_sig: str,
      window: str, // names the client itself, the same at every login
      takes_over: bool, // false: come back only if no other window of this user is there by now
      last_push: opt(int), // the last numbered push that came; null: what no window has seen yet
    }),
    // The missed pushes follow, the first one numbered `push` + 1. `missed_lost`: there were too many, load anew.
    record({ push: int, missed_lost: bool }),
  ),
  logout: call(nothing, nothing),
  /** Tells a living connection from a dead one. */
  ping: call(nothing, nothing),
  /** A repeat with the same `client_id` is answered as before. */
  send: call(Send, ImMessage),
  /** Keeps a picture or voice that the server made in the sender's own history alone. */
  insert_local: call(Send, ImMessage),
  revoke: call(record({ msg_id: str }), nothing),
  delete_messages: call(record({ msg_ids: list(str) }), nothing),
  /** Newest first, older than `before`. */
  history: call(record({ peer: str, before: opt(str), count: int }), list(ImMessage)),
  clear_history: call(Peer, nothing),
  /** `after` is the cursor of the page before; "0" starts. */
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
  /** Passes a call's media negotiation to the other side of the room that the token names. */
  rtc: call(record({ token: str, signal: RtcSignal }), nothing),
}
export type RelayCalls = typeof relayCalls
export type RequestOf<K extends keyof RelayCalls> = Infer<RelayCalls[K]['request']>
export type ReplyOf<K extends keyof RelayCalls> = Infer<RelayCalls[K]['reply']>

/** What the relay pushes. */
export const relayPushes = {
  new_message: ImMessage,
  /** Also the first sight that a sender gets of his own message, completed by the server. */
  message_modified: ImMessage,
  message_revoked: record({ msg_id: str }),
  /** The peer has read everything up to now. */
  read_receipt: record({ user_id: str }),
  conversations_changed: list(ImConversation),
  new_conversations: list(ImConversation),
  total_unread: int,
  /** Another window of this user has connected; the relay closes this socket. */
  kicked_offline: nothing,
  /** The token is the receiver's own for this room. */
  rtc: record({ token: str, signal: RtcSignal }),
}
export type RelayPushes = typeof relayPushes

export const RelayRequest = record({ id: int, call: str, body: any })
/** `code` 0 is success, every other one a failure that `desc` describes. */
export const RelayReply = record({ id: int, code: int, desc: str, body: any })
/** Numbered pushes are kept for a client that was away; the others count only now. */
export const RelayPush = record({ push: str, number: opt(int), body: any })

/** Result codes of the relay that the app tells apart. */
export const relayCodes = {
  /** No answer from the relay, or no login yet. */
  notConnected: 6014,
  signatureExpired: 6206,
  /** Another window of this user is there. */
  kickedOffline: 6208,
  badRequest: 6017,
  refused: 20007,
  revokeTooLate: 20016,
  nothingToPin: 6004,
  tooManyPinned: 51012,
} as const
