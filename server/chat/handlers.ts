import { MessageKind } from '@contract/codes'
import { LONGEST_VOICE } from '@contract/limits'
import type { IMChatData, SendMediaMsgReq } from '@contract/records/im'
import { UploadKind } from '@contract/storage'
import { type Account, isHeard, isOfficial, isThere } from '../account'
import { growthRules, levels, unlocks } from './intimacy'
import { GREETING_KINDS, greetingOf } from '../mine/sayHellos'
import type { MemberContext, MemberHandlers } from '../api/handlers'
import { personAt } from '../api/lookup'
import { Refusal } from '../api/refusal'

/** `is_exist` in the reply to a greeting. With `SEND_ON`, the app has to send the greeting. */
export const GREETED_BEFORE = 1
export const SEND_ON = 0

/** Lets the app send a greeting. If a card has paid for it, the reply has no balance: the app then counts its cards. */
function sendOn(me: Account, message: IMChatData) {
  const isPaidByCard = message.chat_card_flg === 1 || message.accost_card_flg === 1
  return { is_exist: SEND_ON, account: isPaidByCard ? null : me, message }
}

/** The content of a voice or picture message. Fails if the user has not uploaded the file. */
function mediaMessage({ world, me }: MemberContext, request: SendMediaMsgReq) {
  const { message_type: kind, link, duration } = request
  const isOwn = (type: number, file: string) => world.uploads.isFrom(me.id, link ?? '', type, file)
  const isLengthFine = Number(duration) >= 1 && Number(duration) <= LONGEST_VOICE
  if (kind === MessageKind.VOICE && isLengthFine && isOwn(UploadKind.OWN_MEDIA, 'audio'))
    return { kind, content: '[语音]', attr: { link, duration } }
  if (kind === MessageKind.PICTURE && isOwn(UploadKind.CHAT, 'image'))
    return { kind, content: '[图片]', attr: { link } }
  throw new Refusal(400, '文件不存在，请重新发送')
}

export const chat = {
  accost({ world, me }, { id }) {
    const { sending } = world
    const user = personAt(world, me, id)
    if (isOfficial(user) || isOfficial(me) || world.greetings.has(me.id, user.id))
      return { is_exist: GREETED_BEFORE }
    if (!isThere(user)) throw new Refusal(404, '对方已离开，换个人聊聊吧')
    sending.checkApart(me, user)
    // If the user has paid for a greeting that the app has not sent yet, the app gets this greeting again.
    const held = GREETING_KINDS.map((kind) => sending.deliveries.oldest(me.id, user.id, kind)).find(Boolean)
    if (held) return sendOn(me, held)
    sending.refuseIfAsked(me)
    const greeting = greetingOf(me)
    const message = sending.make(me, user, greeting, sending.charge(me, user))
    sending.deliveries.add(message)
    return sendOn(me, message)
  },

  sendMediaMsg(context, request) {
    const { world, me } = context
    const { sending } = world
    const user = personAt(world, me, request.to_user_id)
    const isService = isOfficial(user) || isOfficial(me)
    sending.checkApart(me, user)
    world.intimacy.check(me, user, unlocks.media)
    const written = mediaMessage(context, request)
    const file = request.link!
    // Each message has a file of its own. If the file was sent before, this request is a repeat after a lost reply.
    const sent = sending.media.get(file)
    if (sent?.recv_user_id === user.id)
      return { message: sent, account: me, customer_service: isService ? 1 : 0 }
    sending.pace.check(me.id, world.now())
    sending.refuseIfAsked(me)
    const message = sending.make(me, user, written, sending.charge(me, user))
    sending.media.set(file, message)
    // In a chat with the customer service, the user's app sends the message. If the user is blacklisted (not
    // `isHeard`), the app only adds it to the user's own history.
    if (isService || !isHeard(me)) sending.deliveries.add(message)
    else sending.deliver(message)
    return { message, account: me, customer_service: isService ? 1 : 0 }
  },

  /** Only checks that the message was revoked: the message service has already done this, and told both sides. */
  revokeMsg({ world, me }, { to_user_id, id }) {
    if (!world.messages.hasRevoked(me, to_user_id, id)) throw new Refusal(400, '消息还没有撤回')
  },

  userIntimacy({ world, me }, { id }) {
    const user = personAt(world, me, id)
    return {
      intimacy: world.intimacy.of(me.id, id),
      online: world.isOnlineFor(me, user) ? 1 : 0,
      is_try_chat: world.trials.isRunning(me.id, id, world.now()) ? 1 : 0,
    }
  },

  chatIntimacyConfig: () => ({ list: levels, rule_list: growthRules }),

  tryChat: ({ world, me }) => ({
    list: world.trials.startedBy(me.id, world.now()).map(({ other }) => {
      const user = world.accounts.get(other)!
      return { ...user, online: world.isOnlineFor(me, user) ? 1 : 0 }
    }),
  }),
} satisfies MemberHandlers
