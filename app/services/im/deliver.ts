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
  /** The JSON text of the envelope. */
  data: string
  way?: SendMsgWayEnum | null
  /** The server has delivered it before: a failure means nothing. */
  isCopy?: boolean
}

/** What reports count as a gift; 10 has no bubble of its own. */
const GIFTS: number[] = [10, MessageKind.GIFT, MessageKind.BLIND_BOX]

function reportSendSuccess(kind: number, way: SendMsgWayEnum): void {
  if (kind === MessageKind.TEXT && way !== 'ONLINE_NOTICE') ReportManager.report(ReportEnum.CHAT_TEXT)
  if (GIFTS.includes(kind)) ReportManager.report(ReportEnum.CHAT_GIFT)
}

/**
 * Hands one message to the relay. Null when it was refused: the user has been told why. With a name of its own, by
 * which the relay knows a repeat, nothing but the relay's answer or the end of the connection ends it.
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
  // The relay shows nobody what he writes, so his own copy has to do.
  if (Global.isBlackStatus) receiveChat(result.data)
  if (way) reportSendSuccess(kind, way)
  return result.data
}
