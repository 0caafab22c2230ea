import type { ToChatUserInfo } from '@contract/records/otherUser'
import { observable } from 'mobx'
import { atLogout } from '@/core/account'
import { Net } from '../net'
import { ChatDialogInfoModel } from './chatDialogInfoModel'
import { UserIntimacyModel, UserOnlineModel, UserPlatformModel } from './peerModels'
import { TryChatData } from './tryChatData'

const KEPT = 60_000

const cards = observable(new Map<number, ToChatUserInfo>(), { deep: false })
const fetched = new Map<number, number>()

function take(card: ToChatUserInfo): void {
  const { id, nickname, avatar, real_name_auth, real_person_auth } = card
  cards.set(id, card)
  if ('m_exp' in card.intimacy) UserIntimacyModel.set(id, Number(card.intimacy.m_exp))
  UserOnlineModel.set(id, card.online)
  UserPlatformModel.set(id, card.device_type)
  if (card.is_try_chat === 0) TryChatData.remove(id)
  ChatDialogInfoModel.change(id, { nickname, avatar, real_name_auth, real_person_auth })
}

/** The cards of the people that the user chats with. */
export const ChatUserInfoData = {
  /** The card as it is held. */
  card: (userId: number): ToChatUserInfo | null => cards.get(userId) ?? null,

  /** Fetches the card; one that was fetched within a minute only gets its intimacy anew. */
  async load(userId: number, now = Date.now()): Promise<void> {
    if (now - (fetched.get(userId) ?? -KEPT) < KEPT)
      return void ChatUserInfoData.onlyGetIntimacy(userId).catch(() => {})
    take(await Net.toChatUserInfo({ to_user_id: userId }))
    fetched.set(userId, now)
  },

  async onlyGetIntimacy(userId: number): Promise<void> {
    const { intimacy, online, is_try_chat } = await Net.userIntimacy({ id: userId })
    UserIntimacyModel.set(userId, intimacy)
    UserOnlineModel.set(userId, online)
    if (is_try_chat === 0) TryChatData.remove(userId)
  },

  /** Changes fields of a held card after the server has taken the change. */
  change(userId: number, fields: Partial<ToChatUserInfo>): void {
    const card = cards.get(userId)
    if (card) cards.set(userId, { ...card, ...fields })
  },
}

atLogout(() => {
  cards.clear()
  fetched.clear()
})
