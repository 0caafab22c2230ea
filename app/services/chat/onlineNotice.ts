import type { UserOnlineNoticeData } from '@contract/records/signals'
import { Global } from '@/core/global'
import { TIM } from '../im/tim'
import { Net } from '../net'
import { UserModel } from '../mine/userModel'
import { ChatDialogInfoModel } from './chatDialogInfoModel'

/** Sends a message to the people who wanted to know when the user comes online. */
export async function noticeBookOnline(notice: UserOnlineNoticeData): Promise<void> {
  const { data: userIds, online_content, offline_content } = notice
  if (userIds.length === 0) return
  const { session } = Global
  await Net.getChatDialogInfo(userIds).catch(() => {})
  if (session !== Global.session) return
  for (const userId of userIds) {
    const info = ChatDialogInfoModel.getInfoByUserId(userId)
    if (!info) continue
    const text = info.online === 1 ? online_content : offline_content
    void TIM.sendOnlineNoticeMsg(
      userId,
      text.replaceAll('%s', () => UserModel.userInfo?.nickname ?? ''),
    )
  }
}
