import type { ImMessage } from '@contract/relay'
import { ReportEnum, type SendMsgWayEnum } from '@/core/enums'
import { MessageKind } from '@contract/codes'
import { Global } from '@/core/global'
import { handleErrCode } from '../errorCodes'
import { ReportManager } from '../main/reportManager'
import { imClient, isDone } from './imClient'
import { receiveChat } from './receiveChat'

interface Outgoing {
  peer: number
  kind: number
  /** The JSON text of an `IMMsgData`. */
  data: string
  way?: SendMsgWayEnum | null
  /** The server has already delivered this message, so the user is not told if sending the copy fails. */
  isCopy?: boolean
}

/** Kinds of message that are reported as gifts. Kind 10 has no name, since chats do not show it. */
const GIFTS: number[] = [10, MessageKind.GIFT, MessageKind.BLIND_BOX]

function reportSendSuccess(kind: number, way: SendMsgWayEnum): void {
  if (kind === MessageKind.TEXT && way !== 'ONLINE_NOTICE') ReportManager.report(ReportEnum.CHAT_TEXT)
  if (GIFTS.includes(kind)) ReportManager.report(ReportEnum.CHAT_GIFT)
}

/**
 * Sends one message to the relay. Null if that fails: the user has been told why, unless the message is a copy, or the
 * user has signed out. With a `clientId` there is no timeout: the relay may have got the message before a reload.
 */
export async function deliver(
  { peer, kind, data, way, isCopy }: Outgoing,
  clientId?: string,
): Promise<ImMessage | null> {
  const { session } = Global
  const result = await imClient.sendCustom(String(peer), data, clientId)
  if (session !== Global.session) return null
  if (!isDone(result, '发送自定义消息') || !result.data) {
    if (!isCopy) handleErrCode(result.code, result.desc)
    return null
  }
  // The relay does not send blacklisted users their own messages, so this one is shown from the reply.
  if (Global.isBlackStatus) receiveChat(result.data)
  if (way) reportSendSuccess(kind, way)
  return result.data
}
