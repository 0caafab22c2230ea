import { FEMALE, MALE } from '@contract/codes'
import { Global } from '@/core/global'
import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'
import type { ChatDialogParams } from '@/navigation/routeTable'
import { ChatDialogInfoModel } from './chatDialogInfoModel'
import { DialogInfos } from './dialogInfos'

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

/**
 * Opens the chat with somebody of whom only the id is at hand, over the open page or in its place. Whoever has gone
 * elsewhere meanwhile, or is called, stays there.
 */
export async function openChat(userId: number, { inPlace = false } = {}): Promise<void> {
  const { topPage } = layers
  await DialogInfos.get(userId)
  if (layers.topPage !== topPage) return
  if (inPlace) Navigator.replace('CHAT_DIALOG', chatParams(userId))
  else void Navigator.push('CHAT_DIALOG', chatParams(userId))
}
