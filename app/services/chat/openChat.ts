import { FEMALE, MALE } from '@contract/codes'
import type { IMChatDialogInfo } from '@contract/records/im'
import { Global } from '@/core/global'
import { Navigator } from '@/navigation/navigator'
import type { ChatDialogParams } from '@/navigation/routeTable'
import { Net } from '../net'
import { ChatDialogInfoModel } from './chatDialogInfoModel'

/** What a chat shows of somebody, asked for where nothing is held; null when the server tells nothing. */
export async function getUserChatDialogInfo(userId: number): Promise<IMChatDialogInfo | null> {
  if (!ChatDialogInfoModel.getInfoByUserId(userId)) await Net.getChatDialogInfo([userId]).catch(() => {})
  return ChatDialogInfoModel.getInfoByUserId(userId)
}

/** The sex of the people that the user is shown. */
const getOppositeSex = (): number => (Global.sex === MALE ? FEMALE : MALE)

/** What the chat page needs to know of somebody, from what is held of him. */
export function chatParams(userId: number): ChatDialogParams {
  const info = ChatDialogInfoModel.getInfoByUserId(userId)
  return {
    userId,
    avatar: info?.avatar ?? '',
    nickname: info?.nickname ?? '',
    sex: info?.sex ?? getOppositeSex(),
    groupFlg: info?.group_flg,
  }
}

/** Opens the chat with somebody of whom only the id is at hand, over the open page or in its place. */
export async function openChat(userId: number, { inPlace = false } = {}): Promise<void> {
  await getUserChatDialogInfo(userId)
  if (inPlace) Navigator.replace('CHAT_DIALOG', chatParams(userId))
  else void Navigator.push('CHAT_DIALOG', chatParams(userId))
}
