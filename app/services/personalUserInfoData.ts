import type { ToUserInfo } from '@contract/records/otherUser'
import { observable } from 'mobx'
import { atLogout } from '@/core/account'
import { UserAccostRecordModel } from './chat/peerModels'
import { Net } from './net'

const KEPT = 60_000

const pages = observable(new Map<number, ToUserInfo>(), { deep: false })
const fetched = new Map<number, number>()

/** What the personal pages show, each kept for a minute. */
export const PersonalUserInfoData = {
  /** The page as it is held. */
  page: (userId: number): ToUserInfo | null => pages.get(userId) ?? null,

  async load(userId: number, now = Date.now()): Promise<void> {
    if (now - (fetched.get(userId) ?? -KEPT) < KEPT) return
    const page = await Net.toUserInfo({ to_user_id: userId })
    pages.set(userId, page)
    fetched.set(userId, now)
    UserAccostRecordModel.set(userId, page.say_hi)
  },

  /** Changes fields of a page that is open, after the server has taken the change. */
  change(userId: number, fields: Partial<ToUserInfo>): void {
    const page = pages.get(userId)
    if (page) pages.set(userId, { ...page, ...fields })
  },

  /** The next opening asks the server again. */
  reset(userId: number): void {
    fetched.delete(userId)
  },
}

atLogout(() => {
  pages.clear()
  fetched.clear()
})
