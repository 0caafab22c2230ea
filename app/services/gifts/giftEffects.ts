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
  /** Of the message that brought it. */
  id: string
  /** With whom the user exchanged it. */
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
const TOO_OLD = 86_400_000

/** The gift that a message brings. Null where it brings none, or does not tell enough of it. */
function giftIn(message: IMChatData): GiftEff | null {
  if (!GIFTS.includes(message.message_type)) return null
  const { name, svg_link: ani, num, link: url } = message.attr as Record<string, unknown>
  const isComplete = [name, ani, url].every((text) => typeof text === 'string') && Number.isInteger(num)
  if (!isComplete) return null
  const peerId = message.isSelf ? message.recv_user_id : message.send_user_id
  return { id: message.msg_id, peerId, name, ani, num, url } as GiftEff
}

/** Shows the gifts that come in: over the whole screen to who talks with the giver, else as a banner. */
class GiftShowing {
  readonly effects = new Turns<GiftEff>()
  readonly banners = new Turns<GiftBanner>()

  /** Returns how it ends. */
  start(): () => void {
    const ends = [
      EventManager.on('TIM_CHAT', (message) => this.take(message)),
      // Whoever leaves a chat, or is called by somebody else, leaves its effects.
      reaction(
        () => [ChatStore.openPeers, Navigator.isCallPageOpen],
        () => this.effects.drop(({ peerId }) => !isTalkingWith(peerId)),
      ),
    ]
    return () => ends.forEach((end) => end())
  }

  /** Decides once for each message, whatever views are open. */
  take(message: IMChatData): void {
    const gift = giftIn(message)
    if (!gift) return
    if (isTalkingWith(gift.peerId)) this.play(gift)
    else if (!message.isSelf && isBannerPlace() && isRecent(message)) void this.showGiftBanner(gift)
  }

  /** The same message is not played twice at a time. */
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

/** A call that fills the screen is all that the user looks at. */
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
