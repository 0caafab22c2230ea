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
  /** Of a voice, in seconds; null for a picture. */
  duration: number | null
  /** Set once the file is stored. */
  link?: string
}

const store = ({ file, duration }: Media) =>
  duration === null ? upload(file, 'PIC', 'CHAT_PIC') : upload(file, 'VOICE', 'USER_VOICE')

/** Asks whether a file that could not be sent is to be sent again. A call closes the question: it comes back afterwards. */
async function isStillWanted(): Promise<boolean> {
  // The sign of the next one would lie over the question.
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
 * The server makes a message from a stored file. When no answer comes it can be asked again: it knows a repeat by the
 * file. Null when that failed: the user has been told.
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
      // Without it a window that starts anew would store the file again, and have it paid twice.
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
  // In most chats the server delivers what it has made.
  if (made?.customer_service === 1) await TIM.sendMediaMessage(made.message)
  else if (made && Global.isBlackStatus) await TIM.insertLocalMsg(made.message)
  kept.delete()
}

/**
 * Sends a picture or a voice, after those that are on their way. It outlives the window: the next one sends what this one
 * could not.
 */
export function sendMedia(media: Media): Promise<void> {
  const kept = KeptFile.make<Media>(PLACE)
  void kept.set(media)
  return send(media, kept)
}

takeLeftFiles<Media>(PLACE, (media, kept) => void send(media, kept))
