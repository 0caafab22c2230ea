import type { Infer } from '@contract/codec'
import { MessageKind } from '@contract/codes'
import type { SignalType, signals } from '@contract/signals'
import type { World } from '../world'

type Payload<K extends SignalType> = Infer<(typeof signals)[K]>
type Notes = { [K in SignalType]?: (world: World, userId: number, payload: Payload<K>) => void }

/** The signals that are notices, each with the account that sends it. */
export const noticeAccounts: { [K in SignalType]?: string } = {
  send_system_notify: 'kv-system',
  send_dynamic_notify: 'kv-dynamic',
}

/**
 * Whether a signal is only useful immediately, like those about calls and matches. A disconnected window never gets it:
 * when the window reconnects, `Calls.windowOpened` sends the present state of its calls.
 */
export const isMomentary = (type: SignalType) =>
  /^(call|invite_call|grab_chat|video_flip|video_popup|appo_rank)_/.test(type)

/** What the server stores when it sends a signal, such as an offer that the receiver may accept. */
export const notes: Notes = {
  daily_wiring(world, userId, { list }) {
    for (const { id } of Object.values(list))
      world.sending.offers.add(userId, id, MessageKind.GREETING_GIFT, '[搭讪礼物]', world.now())
  },

  video_popup_signal: (world, userId, offer) => world.wall.noteOffer(userId, offer),

  video_flip_push_signal: (world, userId, offer) => world.flips.noteOffer(userId, offer),

  user_online_notice(world, userId, { data, online_content, offline_content }) {
    const me = world.accounts.get(userId)
    for (const id of data) {
      const friend = world.accounts.get(id)
      if (!me || !friend) continue
      const text = world.isOnlineFor(me, friend) ? online_content : offline_content
      world.sending.offers.add(
        userId,
        id,
        MessageKind.ONLINE_NOTICE,
        text.replaceAll('%s', me.nickname),
        world.now(),
      )
    }
  },

  male_reply_active_signal(world, userId, { female_user_id, expire_time }) {
    world.replyAwards.set(`${userId}_${female_user_id}`, expire_time ?? 0)
  },

  system_black_status(world, userId, { type }) {
    world.accounts.get(userId)!.black_status = type
  },

  call_signal_try_close(world, userId, { active_user_id, ex }) {
    if (userId === active_user_id) world.calls.noteFaceWarning(world.accounts.get(userId)!, ex)
  },

  trigger_try_chat_signal(world, _, { activity_id, to_user_id, type }) {
    if (type === 2) world.trials.end(activity_id, to_user_id)
    else world.trials.start(activity_id, to_user_id, world.now())
  },
}
