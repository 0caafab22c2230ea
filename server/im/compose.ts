import { MessageKind } from '@contract/codes'
import type { IMChatData } from '@contract/records/im'
import { relayCodes } from '@contract/relay'
import { Refusal } from '../api/refusal'
import { SECOND } from '../time'
import { stickerAddress } from '../chat/stickers'
import { isPiledUp } from '../text'
import { outcome, throwDice, topic } from './games'

/** The fields that the sender of a message can set. The server fills in all others. */
export interface Written {
  content: string
  type: number | null
  select: number | null
  category: number | null
  chat_id: number | null
}

interface Composed {
  content: string
  attr: Record<string, unknown>
}

interface Context {
  sender: number
  receiver: number
  /** The message that `chat_id` names. */
  answered: IMChatData | undefined
  now: number
  random: () => number
}

/**
 * The longest text, in code units. The field of the app takes 100 characters, but a refused text is put back into it,
 * in front of what the user has written since.
 */
const LONGEST = 2000

const refuse = (message: string): never => {
  throw new Refusal(relayCodes.refused, message)
}

/** The kinds of message that users write themselves, each with the function that checks and completes it. */
const kinds: Record<number, (written: Written, context: Context) => Composed> = {
  [MessageKind.TEXT]({ content, type, select, category }) {
    if (!content.trim()) refuse('不能发送空内容噢')
    if (content.length > LONGEST || isPiledUp(content)) refuse('消息太长了，分几条发吧')
    return { content, attr: { type, select, category } }
  },

  [MessageKind.STICKER]({ select }) {
    const link = stickerAddress(select ?? 0) ?? refuse('表情不存在')
    return { content: '[表情]', attr: { select, link } }
  },

  [MessageKind.TOPIC]: (_, { random }) => ({ content: '[话题]', attr: topic(random) }),

  [MessageKind.TOPIC_REPLY]({ select, chat_id }, context) {
    const { title, option } = answeredBy(context, [MessageKind.TOPIC]).attr
    const chosen = (option as string[])[(select ?? 0) - 1] ?? refuse('没有这个选项')
    return { content: `[话题] ${chosen}`, attr: { chat_id, select, title, option: chosen } }
  },

  [MessageKind.CHALLENGE_REPLY]({ chat_id }, context) {
    const challenge = answeredBy(context, [MessageKind.TRUTH, MessageKind.DARE])
    if (context.now > Number(challenge.attr.ex) * SECOND) refuse('挑战已过期')
    const dice = throwDice(context.random)
    const { content, r_uid } = outcome(
      challenge.message_type,
      { user: challenge.send_user_id, dice: Number(challenge.attr.dice) },
      { user: context.sender, dice },
      context.random,
    )
    return { content, attr: { chat_id, dice, r_uid } }
  },
}

/** The topic or challenge that is being answered. Only its receiver may answer it, and only to its sender. */
function answeredBy({ sender, receiver, answered }: Context, kindsAnswered: number[]): IMChatData {
  const fits =
    answered &&
    kindsAnswered.includes(answered.message_type) &&
    answered.recv_user_id === sender &&
    answered.send_user_id === receiver
  return fits ? answered : refuse('消息不存在或已撤回')
}

export const isWrittenByUsers = (kind: number) => kind in kinds

export function compose(kind: number, written: Written, context: Context): Composed {
  return kinds[kind]!(written, context)
}

const PUSH_TEXTS: Record<number, string> = {
  [MessageKind.GREETING]: '搭讪了你',
  [MessageKind.GIFT]: '给你送了礼物',
  [MessageKind.STICKER]: '给你发来了一个表情',
  [MessageKind.TOPIC]: '发来一个话题',
  [MessageKind.TOPIC_REPLY]: '回复了你的话题',
  [MessageKind.VOICE_GREETING]: '搭讪了你',
  [MessageKind.PICTURE_GREETING]: '搭讪了你',
  [MessageKind.BLIND_BOX]: '给你送了礼物',
  [MessageKind.CHALLENGE_REPLY]: '接受了你发起的真心话大冒险挑战',
  [MessageKind.GREETING_GIFT]: '送你一个搭讪礼物',
}

/** The text of a push notification. The text that the sender's app suggests is ignored: it could say anything. */
export const pushText = (kind: number, content: string) => PUSH_TEXTS[kind] ?? (content || '发来一条消息')
