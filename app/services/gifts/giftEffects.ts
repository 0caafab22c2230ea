import { MessageKind } from '@contract/codes'
import type { IMChatData } from '@contract/records/im'
import { reaction } from 'mobx'
import { atLogout } from '@/core/account'
import { EventManager } from '@/core/events'
import { Global } from '@/core/global'
import { parseTime } from '@/core/time'
import { Navigator } from '@/navigation/navigator'
import { CallManager } from '../call/callManager'
import { DialogInfos } from '../chat/dialogInfos'
import { ChatStore } from '../im/chatStore'
import { Turns } from './turns'

/** One gift to show. */
export interface GiftEff {
  /** The `msg_id` of the message with the gift. */
  id: string
  /** The peer who has given the gift to the user, or got it from the user. */
  peerId: number
  name: string
  /** Address of the animation. */
  ani: string
  num: number
  /** Address of the picture. */
  url: string
}

interface GiftBanner extends GiftEff {
  senderName: string
}

const { GIFT, BLIND_BOX, GREETING_GIFT } = MessageKind
const GIFTS: number[] = [GIFT, BLIND_BOX, GREETING_GIFT]
/** Milliseconds after which a gift no longer shows a banner. */
const TOO_OLD = 86_400_000

/** The gift in a message. Null if there is none, or if its data are incomplete. */
function giftIn(message: IMChatData): GiftEff | null {
  if (!GIFTS.includes(message.message_type)) return null
  const { name, svg_link: ani, num, link: url } = message.attr as Record<string, unknown>
  const isComplete = [name, ani, url].every((text) => typeof text === 'string') && Number.isInteger(num)
  if (!isComplete) return null
  const peerId = message.isSelf ? message.recv_user_id : message.send_user_id
  return { id: message.msg_id, peerId, name, ani, num, url } as GiftEff
}

/**
 * Shows the gifts in messages: as an animation over the whole screen while the chat with the peer is open. Elsewhere,
 * received gifts can show a banner.
 */
class GiftShowing {
  readonly effects = new Turns<GiftEff>()
  readonly banners = new Turns<GiftBanner>()

  /** Starts to listen for gifts. Returns a function that ends this. */
  start(): () => void {
    const ends = [
      EventManager.on('TIM_CHAT', (message) => this.take(message)),
      // When the user leaves a chat, or a call with another person opens, the animations of the chat end.
      reaction(
        () => [ChatStore.openPeers, Navigator.isCallPageOpen],
        () => this.effects.drop(({ peerId }) => !isTalkingWith(peerId)),
      ),
    ]
    return () => ends.forEach((end) => end())
  }

  /** Decides how to show the gift in a message. Runs once for each message, even if several views show the chat. */
  take(message: IMChatData): void {
    const gift = giftIn(message)
    if (!gift) return
    if (isTalkingWith(gift.peerId)) this.play(gift)
    else if (!message.isSelf && isBannerPlace() && isRecent(message)) void this.showGiftBanner(gift)
  }

  /** Plays the animation of a gift after those that are waiting. Ignores the gift that is playing now. */
  play(gift: GiftEff): void {
    if (gift.id !== this.effects.current?.id) this.effects.add(gift)
  }

  async showGiftBanner(gift: GiftEff): Promise<void> {
    const { session } = Global
    const sender = await DialogInfos.get(gift.peerId)
    if (session !== Global.session) return
    this.banners.add({ ...gift, senderName: sender?.remark || sender?.nickname || '' })
  }

  clear(): void {
    this.effects.drop(() => true)
    this.banners.drop(() => true)
  }
}

/**
 * Whether the chat with this peer is open, perhaps beneath another page. A full-screen call with another person covers
 * all chats.
 */
function isTalkingWith(peerId: number): boolean {
  if (Navigator.isCallPageOpen && CallManager.call?.peer.id !== peerId) return false
  return ChatStore.openPeers.includes(peerId)
}

const isBannerPlace = () =>
  ChatStore.isChatting || ['ROOT', 'CHAT_DIALOG', 'CALL_MAIN_PAGE'].includes(Navigator.topName ?? '')

const isRecent = ({ create_time }: IMChatData) =>
  Date.now() - (parseTime(create_time)?.getTime() ?? Date.now()) <= TOO_OLD

export const GiftEffects = new GiftShowing()

atLogout(() => GiftEffects.clear())
