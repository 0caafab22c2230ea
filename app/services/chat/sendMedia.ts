import { MessageKind, RefusalCode } from '@contract/codes'
import type { SendMediaMsgRsp } from '@contract/records/im'
import { when } from 'mobx'
import { Global } from '@/core/global'
import { KeptFile } from '@/core/keptFile'
import { ServerRefusal, StaleReply, TransportFailure } from '@/core/net/failures'
import { type Layer, layers } from '@/navigation/layers'
import { loadingSigns } from '@/navigation/loading'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { whileLoading } from '@/navigation/whileLoading'
import { TIM } from '../im/tim'
import { takeLeftFiles } from '../media/leftFiles'
import { upload } from '../media/upload'
import { mayPopUp } from '../main/typing'
import { UserModel } from '../mine/userModel'
import { UserStatusManager } from '../mine/userStatusManager'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'
import { withAccount } from '../wallet/awards'
import { ChatDialogInfoModel } from './chatDialogInfoModel'
import { ChatUserInfoData } from './chatUserInfoData'
import { sendLimits } from './sendLimits'

const PLACE = 'chat'
const SENDING = '发送中'

interface Media {
  peer: number
  file: Blob
  /** Seconds of a voice message; null for a picture. */
  duration: number | null
  /** The address of the file, once it is uploaded. */
  link?: string
  /** The user's coins, if they did not suffice for this message. It then waits until the user has more. */
  coin?: number
}

const store = ({ file, duration }: Media) =>
  duration === null ? upload(file, 'PIC', 'CHAT_PIC') : upload(file, 'VOICE', 'USER_VOICE')

/** A popup below the open page does not count: it may stay there as long as the user is in the chat. */
const mayAsk = () => mayPopUp(layers.topPage) && !Navigator.isOnAir

/** Asks whether to send a file that could not be sent before. */
async function isStillWanted(title: string, question: string): Promise<boolean> {
  const { session } = Global
  // Checked again, since the question about another file may have opened first.
  while (!mayAsk()) await when(mayAsk)
  if (session !== Global.session) return false
  // Hides the loading signs of other files: they would cover the question.
  for (const sign of loadingSigns) if (sign.desc === SENDING) sign.putAside()
  return Popup.showCommonConfirmPopup(title, question, { outlivesCall: true })
}

/** The balance that did not suffice. */
async function coinsLeft(): Promise<number> {
  const known = UserModel.coin ?? 0
  await UserStatusManager.account.ask().catch(() => {})
  // The known balance may be too high, since it is old. The new one is too high if the user has already recharged.
  return Math.min(known, UserModel.coin ?? 0)
}

/**
 * Waits until the user has more than `coin` coins, enough for the price as far as it is known, and has come back to
 * `page` from the pages that offer them. Then asks whether to send the message.
 */
async function isPaidFor({ peer, coin = 0 }: Media, page: Layer | null): Promise<boolean> {
  const { session } = Global
  // The price is in the peer's card, which is not loaded yet after a reload.
  const card = ChatUserInfoData.held(peer)
  await card.get().catch(() => {})
  const isBack = () => !page?.isOpen || layers.topPage === page
  const needed = () => Math.max(coin + 1, card.value?.chatp ?? 0)
  await when(() => session !== Global.session || ((UserModel.coin ?? 0) >= needed() && isBack()))
  if (session !== Global.session) return false
  const info = ChatDialogInfoModel.getInfoByUserId(peer)
  const name = info?.remark || info?.nickname || '对方'
  return isStillWanted('金豆已到账', `给${name}的消息还没有发出，要现在发送吗？`)
}

/**
 * Uploads the file, and lets the server make a message from it. A repeat is safe, since the server recognises the file.
 * Null if there is no message; the user then knows why.
 */
async function make(media: Media, kept: KeptFile<Media>): Promise<SendMediaMsgRsp | null> {
  const { peer: to_user_id, duration } = media
  const kind =
    duration === null ? { message_type: MessageKind.PICTURE } : { message_type: MessageKind.VOICE, duration }
  const { session } = Global
  const { topPage } = layers
  const keep = (changes: Partial<Media>) => kept.set(Object.assign(media, changes))
  const ask = async () => {
    if (session !== Global.session) throw new StaleReply()
    // Kept, since otherwise a restarted app would upload the file again, and the user would pay twice.
    if (!media.link) await keep({ link: await store(media) })
    return withAccount(() => Net.sendMediaMsg({ to_user_id, ...kind, link: media.link! }))
  }
  for (;;) {
    if (media.coin !== undefined) {
      if (!(await isPaidFor(media, topPage))) return null
      await keep({ coin: undefined })
    }
    try {
      return await whileLoading(SENDING, () => sendLimits.inTurn(duration === null ? 'Image' : 'Voice', ask))
    } catch (error) {
      if (error instanceof ServerRefusal && error.code === RefusalCode.NOT_ENOUGH_COINS) {
        const coin = await coinsLeft()
        if (session !== Global.session) return null
        await keep({ coin })
      } else if (!(error instanceof TransportFailure)) {
        tellFailure(error)
        return null
      } else if (!(await isStillWanted('发送失败', '网络连接失败，要重新发送吗？'))) return null
    }
  }
}

async function send(media: Media, kept: KeptFile<Media>): Promise<void> {
  const made = await make(media, kept)
  // The server has already delivered the message, except in these two cases.
  if (made?.customer_service === 1) await TIM.sendMediaMessage(made.message)
  else if (made && Global.isBlackStatus) await TIM.insertLocalMsg(made.message)
  kept.delete()
}

/**
 * Sends a picture or a voice message, after earlier messages of the same kind. If the window closes before the message
 * is sent, the next window sends it.
 */
export function sendMedia(media: Media): Promise<void> {
  const kept = KeptFile.make<Media>(PLACE)
  void kept.set(media)
  return send(media, kept)
}

takeLeftFiles<Media>(PLACE, (media, kept) => void send(media, kept))
