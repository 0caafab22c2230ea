import type { ToUserInfo } from '@contract/records/otherUser'
import { UserAccostRecordModel } from '../chat/peerModels'
import { Net } from '../net'
import { PeopleCache } from './peopleCache'

const pages = new PeopleCache<ToUserInfo>((userId) => Net.toUserInfo({ to_user_id: userId }))

/** What the personal pages show. */
export const PersonalUserInfoData = {
  /** The page as it is held. */
  page: (userId: number): ToUserInfo | null => pages.get(userId),

  async load(userId: number): Promise<void> {
    if (pages.isFresh(userId)) return
    const { say_hi } = await pages.ask(userId)
    UserAccostRecordModel.set(userId, say_hi)
  },

  change: (userId: number, fields: Partial<ToUserInfo>): void => pages.change(userId, fields),

  /** The next opening asks the server again. */
  reset: (userId: number): void => pages.expire(userId),
}
