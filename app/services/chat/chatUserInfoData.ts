import type { ToChatUserInfo } from '@contract/records/otherUser'
import { Net } from '../net'
import { PeopleCache } from '../personal/peopleCache'
import { ChatDialogInfoModel } from './chatDialogInfoModel'
import { UserIntimacyModel, UserOnlineModel, UserPlatformModel } from './peerModels'
import { TryChatData } from './tryChatData'

const cards = new PeopleCache<ToChatUserInfo>((userId) => Net.toChatUserInfo({ to_user_id: userId }))

/** What a card tells that is held elsewhere. */
function spread(card: ToChatUserInfo): void {
  const { id, nickname, avatar, real_name_auth, real_person_auth } = card
  if ('m_exp' in card.intimacy) UserIntimacyModel.set(id, Number(card.intimacy.m_exp))
  UserOnlineModel.set(id, card.online)
  UserPlatformModel.set(id, card.device_type)
  if (card.is_try_chat === 0) TryChatData.remove(id)
  ChatDialogInfoModel.change(id, { nickname, avatar, real_name_auth, real_person_auth })
}

/** The cards of the people that the user chats with. */
export const ChatUserInfoData = {
  /** The card as it is held. */
  card: (userId: number): ToChatUserInfo | null => cards.get(userId),

  /** Fetches the card; one that was fetched within a minute only gets its intimacy anew. */
  async load(userId: number): Promise<void> {
    if (cards.isFresh(userId)) return void ChatUserInfoData.onlyGetIntimacy(userId).catch(() => {})
    spread(await cards.ask(userId))
  },

  /** The pair has reached another level, which has prices of its own. */
  renew(userId: number): void {
    if (!cards.get(userId)) return
    cards.expire(userId)
    void ChatUserInfoData.load(userId).catch(() => {})
  },

  async onlyGetIntimacy(userId: number): Promise<void> {
    const { intimacy, online, is_try_chat } = await Net.userIntimacy({ id: userId })
    UserIntimacyModel.set(userId, intimacy)
    UserOnlineModel.set(userId, online)
    if (is_try_chat === 0) TryChatData.remove(userId)
  },

  change: (userId: number, fields: Partial<ToChatUserInfo>): void => cards.change(userId, fields),
}
