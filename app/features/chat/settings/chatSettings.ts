import { ON, OFF } from '@contract/codes'
import type { SetOnlineNoticeReq } from '@contract/records/chat'
import type { IMChatDialogInfo } from '@contract/records/im'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { DialogInfos } from '@/services/chat/dialogInfos'
import { hasIntimacy } from '@/services/chat/intimacyGate'
import { Conversations } from '@/services/im/conversations'
import { Net } from '@/services/net'
import { confirmBlack, setBlack, toggleFollow } from '@/services/relations/relations'
import { tellFailure } from '@/services/tellFailure'

/** A setting that needs some intimacy before it can be turned on. */
interface Earned {
  feature: string
  /** Last word of the toast after a change. "已设置" or "已取消" comes before it. */
  done: string
  limit: () => number
  send: (request: SetOnlineNoticeReq) => Promise<unknown>
  /** The changed field of the chat's record. `type` is the new value: 1 on, 2 off. */
  kept: (type: number) => Partial<IMChatDialogInfo>
}

const onlineNotice: Earned = {
  feature: '上线通知',
  done: '提醒',
  limit: () => SystemConfig.getSetOnlineNoticeLimit,
  send: (request) => Net.setOnlineNotice(request),
  kept: (type) => ({ online_message_notice: type }),
}

const stealth: Earned = {
  feature: '对TA隐身',
  done: '隐身',
  limit: () => SystemConfig.getSetStealthLimit,
  send: (request) => Net.setOpenHide(request),
  kept: (type) => ({ stealth: type }),
}

/** What the user can set for one chat. */
export class ChatSettings {
  constructor(
    readonly userId: number,
    readonly avatar: string,
  ) {}

  setOnlineNotice = (isOn: boolean) => this.#turn(onlineNotice, isOn)
  setOpenHide = (isOn: boolean) => this.#turn(stealth, isOn)

  pinChat = (isOn: boolean) => Conversations.pinConversation(this.userId, isOn)

  blackit = (isOn: boolean) =>
    this.#try(async () => {
      if (isOn && !(await confirmBlack())) return
      await setBlack(this.userId, isOn)
      Toast.show(isOn ? '已拉黑' : '已取消拉黑')
    })

  toFollow = (isFollowed: boolean) =>
    this.#try(async () => {
      const isDone = await toggleFollow(this.userId, this.avatar, isFollowed)
      if (isDone) Toast.show(isFollowed ? '已取消关注' : '已关注')
      return isDone
    })

  clearMsg = async () => {
    const question = ['确定清空聊天记录?', '清空后聊天记录将消失且无法找回！'] as const
    if (await Popup.showCommonConfirmPopup(...question)) await Conversations.clearC2CHistoryMsg(this.userId)
  }

  #turn({ feature, done, limit, send, kept }: Earned, isOn: boolean): Promise<unknown> {
    const { userId, avatar } = this
    return this.#try(async () => {
      if (isOn && !(await hasIntimacy(userId, limit()))) {
        const need = { toUserId: userId, toAvatar: avatar, feature, limit: limit() }
        return void Popup.showRapidWarmingFollowBS(need, '')
      }
      const type = isOn ? ON : OFF
      await DialogInfos.change(userId, kept(type), () => send({ to_user_id: userId, type }))
      Toast.show(`${isOn ? '已设置' : '已取消'}${done}`)
    })
  }

  async #try<T>(action: () => Promise<T>): Promise<T | void> {
    try {
      return await action()
    } catch (error) {
      tellFailure(error)
    }
  }
}
