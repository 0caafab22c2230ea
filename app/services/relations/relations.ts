import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { Emitter } from '@/platform/emitter'
import { ChatUserInfoData } from '../chat/chatUserInfoData'
import { hasIntimacy } from '../chat/intimacyGate'
import { Net } from '../net'
import { PersonalUserInfoData } from '../personal/personalUserInfoData'
import { surely } from '../surely'
import { UserStatusManager } from '../mine/userStatusManager'

const DO = 1
const UNDO = 2

/** Events for the lists that show people: the user has just followed, unfollowed, blocked or unblocked a person. */
export const relationChanges = new Emitter<{
  followed: { userId: number; isFollowed: boolean }
  blocked: { userId: number; isBlack: boolean }
}>()

/** Stores a changed relation for the chat and the personal page. */
function keep(userId: number, fields: { follow?: number; is_black?: number }): void {
  ChatUserInfoData.change(userId, fields)
  PersonalUserInfoData.change(userId, fields)
  PersonalUserInfoData.reset(userId)
}

/** Asks the server for the relation to a person. After a lost reply, this shows whether the change was made. */
const standing = (userId: number) => Net.toChatUserInfo({ to_user_id: userId })

const confirmUnfollow = () =>
  Popup.showCommonConfirmPopup(
    '确定取消关注对方?',
    '取消关注后，你将无法获取到对方最新动态, 相互关注的权限也会消失',
  )

/** Follows a person, or unfollows them after a confirmation. False if nothing has changed. */
export async function toggleFollow(userId: number, avatar: string, isFollowed: boolean): Promise<boolean> {
  if (isFollowed && !(await confirmUnfollow())) return false
  const { getShowFollowIntimacy: limit, getShowFollowIntimacyTips: tips } = SystemConfig
  if (!isFollowed && !(await hasIntimacy(userId, limit))) {
    void Popup.showRapidWarmingFollowBS({ toUserId: userId, toAvatar: avatar, feature: '关注', limit }, tips)
    return false
  }
  const follow = isFollowed ? 0 : 1
  await surely(
    () =>
      UserStatusManager.statisticInfoReset(() =>
        Net.follow({ to_user_id: userId, type: isFollowed ? UNDO : DO }),
      ),
    async () => {
      UserStatusManager.refreshStatisticInfo()
      return (await standing(userId)).follow === follow
    },
  )
  keep(userId, { follow })
  relationChanges.emit('followed', { userId, isFollowed: !isFollowed })
  return true
}

export const confirmBlack = () =>
  Popup.showCommonConfirmPopup('确定拉黑对方?', '拉黑后，你将无法收到对方的消息动态和呼叫')

/** Blocks or unblocks a person. */
export async function setBlack(userId: number, isBlack: boolean): Promise<void> {
  const is_black = isBlack ? 1 : 0
  await surely(
    () => Net.black({ to_user_id: userId, type: isBlack ? DO : UNDO }),
    async () => (await standing(userId)).is_black === is_black,
  )
  keep(userId, isBlack ? { is_black, follow: 0 } : { is_black }) // blocking ends the follow
  UserStatusManager.refreshStatisticInfo()
  relationChanges.emit('blocked', { userId, isBlack })
}
