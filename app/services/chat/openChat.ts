import { FEMALE, MALE } from '@contract/codes'
import { Global } from '@/core/global'
import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'
import type { ChatDialogParams } from '@/navigation/routeTable'
import { ChatDialogInfoModel } from './chatDialogInfoModel'
import { DialogInfos } from './dialogInfos'

/** The sex to assume if a person's sex is not known: the app mostly shows people of the opposite sex. */
const getOppositeSex = (): number => (Global.sex === MALE ? FEMALE : MALE)

/** The parameters of the chat page for this person, from the record that is loaded. */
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
 * Opens the chat with a person of whom only the id is known, above the current page or (`inPlace`) instead of it. Does
 * nothing if another page, such as a call, has opened meanwhile.
 */
export async function openChat(userId: number, { inPlace = false } = {}): Promise<void> {
  const { topPage } = layers
  await DialogInfos.get(userId)
  if (layers.topPage !== topPage) return
  if (inPlace) Navigator.replace('CHAT_DIALOG', chatParams(userId))
  else void Navigator.push('CHAT_DIALOG', chatParams(userId))
}
