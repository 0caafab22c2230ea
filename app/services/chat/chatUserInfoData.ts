import type { ToChatUserInfo } from '@contract/records/otherUser'
import { reaction } from 'mobx'
import { type Held, HeldById } from '@/core/held'
import { UserModel } from '../mine/userModel'
import { Net } from '../net'
import { ChatDialogInfoModel } from './chatDialogInfoModel'
import { UserIntimacyModel, UserOnlineModel, UserPlatformModel } from './peerModels'
import { TryChatData } from '../messages/tryChatData'

const KEPT = 60_000

const cards = new HeldById(async (to_user_id) => {
  const card = await Net.toChatUserInfo({ to_user_id })
  const { id } = card
  if ('m_exp' in card.intimacy) UserIntimacyModel.set(id, Number(card.intimacy.m_exp))
  UserOnlineModel.set(id, card.online)
  UserPlatformModel.set(id, card.device_type)
  if (card.is_try_chat === 0) TryChatData.remove(id)
  ChatDialogInfoModel.seen(card)
  return card
}, KEPT)

// The cards contain prices, which are lower for members.
reaction(
  () => UserModel.isVP(),
  () => cards.renew(),
)

/** The info cards about the people that the user chats with. */
export const ChatUserInfoData = {
  /** The card, or null if it is not loaded. */
  card: (userId: number): ToChatUserInfo | null => cards.of(userId).value,

  /** The card in the form that `HeldView` draws. */
  held: (userId: number): Held<ToChatUserInfo> => cards.of(userId),

  /** Fetches the card. If that was done within the last minute, only fetches the intimacy. */
  async load(userId: number): Promise<void> {
    const card = cards.of(userId)
    if (card.isFresh()) ChatUserInfoData.onlyGetIntimacy(userId).catch(() => {})
    else await card.ask()
  },

  /** Fetches the card again: the pair has reached another level of intimacy, which has other prices. */
  renew: (userId: number): void => cards.of(userId).renew(),

  /** The user has paid `coin` for a text. If the card shows another price, fetches the card again. */
  paid(userId: number, coin: number): void {
    if (ChatUserInfoData.card(userId)?.chatp !== coin) ChatUserInfoData.renew(userId)
  },

  async onlyGetIntimacy(userId: number): Promise<void> {
    const { intimacy, online, is_try_chat } = await Net.userIntimacy({ id: userId })
    UserIntimacyModel.set(userId, intimacy)
    UserOnlineModel.set(userId, online)
    if (is_try_chat === 0) TryChatData.remove(userId)
  },

  change: (userId: number, fields: Partial<ToChatUserInfo>): void =>
    cards.of(userId).change((card) => ({ ...card, ...fields })),
}
