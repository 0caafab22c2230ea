import type { Infer } from '@contract/codec'
import type { ImMessage } from '@contract/relay'
import { type SignalType, signals } from '@contract/signals'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { noteEnd } from '../call/callEnds'
import { CallManager } from '../call/callManager'
import { warnOfFewCoins } from '../call/coinWarning'
import { ChatDialogInfoModel } from '../chat/chatDialogInfoModel'
import { noticeBookOnline } from '../chat/onlineNotice'
import { TopBanners } from '../messages/topBanners'
import { TryChatData } from '../messages/tryChatData'
import { poolNoticed } from '../earnings/coinPool'
import { handleErrCode } from '../errorCodes'
import { PopupManager } from '../main/popupManager'
import { SystemUpdateManager } from '../main/systemUpdateManager'
import { awardGiven, taskFinished } from '../tasks/tasks'
import { offerDialOut, offerVideoCall } from '../match/callOffers'
import { FlipOffers, matched, matchOffered } from '../match/matchCalls'
import { WallNews } from '../match/wall/wallNews'
import { UserModel } from '../mine/userModel'
import { AccountChanges } from '../mine/accountChanges'
import { ChatStore } from './chatStore'
import { originMsgDataToDynamicNotifyData, originMsgDataToNotifyData, readEnvelope } from './convert'
import { refusedLater } from './lateRefusals'
import { Notices } from '../messages/notices'
import { receiveChat } from './receiveChat'

type Signal = Exclude<SignalType, 'send_message'>
type Handlers = {
  [K in Signal]: (payload: Infer<(typeof signals)[K]>, message: ImMessage) => unknown
}

const WITH_AWARD = 2

/**
 * Ends a call, since the server has signalled its end. There is no `toast` for `call_system_hangup_signal`: if the user
 * has to know a reason, `call_violation_remind_signal` shows it.
 */
function endCall(what: string, id: number, toast?: string): void {
  noteEnd(id)
  CallManager.signal(what, id, (call) => {
    if (toast) Toast.show(toast)
    call.end()
  })
}

/** One reaction for each signal that the server sends. */
const handlers: Handlers = {
  send_system_notify({ change_set }, message) {
    if (change_set) AccountChanges.emitChangeInfo(change_set)
    const notice = originMsgDataToNotifyData(message)
    Notices.systemNotifyList.add(notice)
    if (!SystemConfig.isAuditMode) TopBanners.showTopSysMsg(notice)
  },
  send_dynamic_notify: (_, message) =>
    Notices.dynamicNotifyList.add(originMsgDataToDynamicNotifyData(message)),
  online_notice: Notices.addOnlineNotice,
  user_online_notice: noticeBookOnline,

  // The user's account
  user_change_signal: (change) => AccountChanges.emitChangeInfo(change),
  system_black_status: ({ type }) => UserModel.change({ black_status: type }),
  gift_update_signal: ({ type }) => SystemUpdateManager.update(type),

  // Chats
  intimacy_upgrade_signal: (change) => AccountChanges.emitIntimacyChange(change),
  trigger_try_chat_signal: TryChatData.recvSignal,
  message_send_fail_signal({ chat_id, reason, code }) {
    ChatStore.deleteMsgByChatId(chat_id)
    refusedLater(chat_id)
    handleErrCode(code, reason)
  },
  male_reply_active_signal({ female_user_id, expire_time, type, title, award }) {
    ChatDialogInfoModel.change(female_user_id, { reply_award_expire_time: expire_time ?? 0 })
    if (type === WITH_AWARD && award) awardGiven({ title: title ?? '', award })
  },

  // Popups
  common_remind: (notice) => PopupManager.tryToPopup(() => Popup.showCommonNoticeJumpPopup(notice)),
  treasury_remind: poolNoticed,
  task_finish_signal: taskFinished,
  system_award_signal: awardGiven,
  video_popup_signal: offerVideoCall,
  active_notice_push_signal(banners) {
    if (banners.list.length > 0) PopupManager.tryToPopup(() => Popup.showActivityCarouselPopup(banners))
  },
  daily_wiring: (people) => PopupManager.tryToPopup(() => Popup.showDailyWiringPopup(people)),
  information_remind: ({ data }) => PopupManager.tryToPopup(() => Popup.showInformationPopup(data)),
  video_flip_push_signal: offerDialOut,

  // Calls
  call_calling_signal: (info) => CallManager.receive(info),
  invite_call_calling_signal: (info) => CallManager.receive(info, { isInvited: true }),
  call_answer_signal: CallManager.answered,
  call_reject_signal: ({ id }) => endCall('被拒绝', id, '对方已拒绝'),
  call_cancel_signal: ({ id }) => endCall('被取消', id, '对方已取消'),
  call_hangup_signal: ({ id }) => endCall('被挂断', id, '通话已结束'),
  call_system_hangup_signal: ({ id }) => endCall('被系统挂断', id),
  call_coin_not_enough_remind_signal: warnOfFewCoins,
  call_violation_remind_signal: ({ tips }) => Toast.show(tips),
  call_time_reset: (times) => CallManager.call?.handlCallTimeReset(times),
  call_signal_try_close: (warning) => CallManager.call?.handleFaceDetectionClose(warning),

  // Matching
  grab_chat_match_signal: matchOffered,
  grab_chat_call_answer_signal: matched,
  appo_rank_notice_push: WallNews.setPushRank,
  video_flip_match_signal: FlipOffers.add,
  video_flip_answer_signal: matched,

  // Ignored by this app
  tv_notify_signal: () => {},
}

/** Signals that are ignored in audit mode, which hides paid features. */
const hiddenInAuditMode: SignalType[] = [
  'tv_notify_signal',
  'intimacy_upgrade_signal',
  'call_calling_signal',
  'invite_call_calling_signal',
  'call_reject_signal',
  'call_cancel_signal',
  'call_hangup_signal',
  'call_answer_signal',
  'call_coin_not_enough_remind_signal',
  'task_finish_signal',
  'system_award_signal',
  'video_popup_signal',
  'user_change_signal',
  'grab_chat_match_signal',
  'grab_chat_call_answer_signal',
  'call_violation_remind_signal',
  'call_system_hangup_signal',
  'trigger_try_chat_signal',
  'call_time_reset',
]

/**
 * Passes a message of the relay to its handler. Signals are ignored unless the relay marks them as sent by the server.
 */
export function handleNewMsg(message: ImMessage): void {
  const { type, data } = readEnvelope(message)
  if (type === 'send_message') return receiveChat(message)
  if (!message.from_server || !Object.hasOwn(handlers, type)) return
  const signal = type as Signal
  if (SystemConfig.isAuditMode && hiddenInAuditMode.includes(signal)) return
  const handle = handlers[signal] as (payload: unknown, message: ImMessage) => unknown
  handle(signals[signal].read(data), message)
}
