import type { ToUserInfo } from '@contract/records/otherUser'
import { reaction } from 'mobx'
import { Global } from '@/core/global'
import { HeldById } from '@/core/held'
import { ChatDialogInfoModel } from '../chat/chatDialogInfoModel'
import { UserAccostRecordModel } from '../chat/peerModels'
import { UserModel } from '../mine/userModel'
import { Net } from '../net'

const KEPT = 60_000

const pages = new HeldById(async (to_user_id) => {
  const page = await Net.toUserInfo({ to_user_id })
  UserAccostRecordModel.set(to_user_id, page.say_hi)
  ChatDialogInfoModel.seen(page)
  return page
}, KEPT)

// The pages contain prices, which are lower for members.
reaction(
  () => UserModel.isVP(),
  () => pages.renew(),
)

/** The records that the personal pages show. */
export const PersonalUserInfoData = {
  /** The page, or null if it is not loaded. */
  page: (userId: number): ToUserInfo | null => pages.of(userId).value,

  /** Fetches the page, at most once a minute; the user's own page always, since it may just have been edited. */
  load(userId: number): Promise<unknown> {
    if (userId === Global.profile.id) PersonalUserInfoData.reset(userId)
    return pages.of(userId).get()
  },

  change: (userId: number, fields: Partial<ToUserInfo>): void =>
    pages.of(userId).change((page) => ({ ...page, ...fields })),

  /** The next `load` fetches the page again. */
  reset: (userId: number): void => pages.of(userId).outdate(),
}
