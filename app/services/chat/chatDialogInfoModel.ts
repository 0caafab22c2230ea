import type { IMChatDialogInfo } from '@contract/records/im'
import { observable } from 'mobx'
import { atLogout } from '@/core/account'
import { UserIntimacyModel, UserOnlineModel } from './peerModels'

type Info = IMChatDialogInfo
type Looks = Pick<Info, 'id' | 'nickname' | 'avatar' | 'avatar_frame' | 'real_name_auth' | 'real_person_auth'>

const NORMAL = 1

const infos = observable(new Map<number, Info>(), { deep: false })

/** The record, without its reward for answering if that has expired. The server may still send expired rewards. */
function withoutExpiredAward(info: Info, now = Date.now()): Info {
  const { reply_award_expire_time: time } = info
  return time && time * 1000 < now ? { ...info, reply_award_expire_time: 0 } : info
}

/** What conversations show of their peers. Records are replaced, not changed. */
export const ChatDialogInfoModel = {
  parseInfo(list: Info[]): void {
    infos.merge(list.map((info) => [info.id, withoutExpiredAward(info)]))
    UserIntimacyModel.parseInfo(list.map(({ id, intimacy }) => [id, intimacy]))
    UserOnlineModel.parseInfo(list.map(({ id, online }) => [id, online]))
  },

  getInfoByUserId: (userId: number): Info | null => infos.get(userId) ?? null,

  /** Whether the person is known to have deleted the account. */
  isGone: (userId: number): boolean => (infos.get(userId)?.status ?? NORMAL) !== NORMAL,

  /**
   * Changes fields of a person whose record is loaded. Does nothing for others, or if the fields are the same: each new
   * record redraws a row of the message tab.
   */
  change(userId: number, fields: Partial<Info>): void {
    const info = infos.get(userId)
    const keys = Object.keys(fields) as (keyof Info)[]
    if (info && keys.some((key) => info[key] !== fields[key]))
      infos.set(userId, withoutExpiredAward({ ...info, ...fields }))
  },

  /** Updates a person's name, picture and badges from another reply of the server. */
  seen({ id, nickname, avatar, avatar_frame, real_name_auth, real_person_auth }: Looks): void {
    ChatDialogInfoModel.change(id, { nickname, avatar, avatar_frame, real_name_auth, real_person_auth })
  },

  /** Removes the expired rewards for answering. */
  checkReplyAwardExpireTime(now = Date.now()): void {
    for (const info of infos.values()) infos.set(info.id, withoutExpiredAward(info, now))
  },
}

atLogout(() => infos.clear())
