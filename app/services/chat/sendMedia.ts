import { MessageKind } from '@contract/codes'
import type { SendMediaMsgRsp } from '@contract/records/im'
import { when } from 'mobx'
import { Global } from '@/core/global'
import { KeptFile } from '@/core/keptFile'
import { StaleReply, TransportFailure } from '@/core/net/failures'
import { loadingSigns } from '@/navigation/loading'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { whileLoading } from '@/navigation/whileLoading'
import { TIM } from '../im/tim'
import { takeLeftFiles } from '../media/leftFiles'
import { upload } from '../media/upload'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'
import { withAccount } from '../wallet/awards'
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
}

const store = ({ file, duration }: Media) =>
  duration === null ? upload(file, 'PIC', 'CHAT_PIC') : upload(file, 'VOICE', 'USER_VOICE')

/** Asks whether to send a failed file again. A call closes the question, which is then asked again after the call. */
async function isStillWanted(): Promise<boolean> {
  // Hides the loading signs of other files: they would cover the question.
  for (const sign of loadingSigns) if (sign.desc === SENDING) sign.putAside()
  for (;;) {
    await when(() => !Navigator.isCallPageOpen)
    let isCalled = false
    const stop = when(
      () => Navigator.isCallPageOpen,
      () => (isCalled = true),
    )
    const isWanted = await Popup.showCommonConfirmPopup('发送失败', '网络连接失败，要重新发送吗？')
    stop()
    if (isWanted || !isCalled) return isWanted
  }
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
  let { link } = media
  const ask = async () => {
    if (session !== Global.session) throw new StaleReply()
    if (!link) {
      link = await store(media)
      // Otherwise a restarted app would upload the file again, and the user would pay twice.
      await kept.set({ ...media, link })
    }
    return withAccount(() => Net.sendMediaMsg({ to_user_id, ...kind, link: link! }))
  }
  do {
    try {
      return await whileLoading(SENDING, () => sendLimits.inTurn(duration === null ? 'Image' : 'Voice', ask))
    } catch (error) {
      if (!(error instanceof TransportFailure)) {
        tellFailure(error)
        return null
      }
    }
  } while (await isStillWanted())
  return null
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
