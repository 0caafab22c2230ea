import type { BannerRsp } from '@contract/records/config'
import type { DramaItem } from '@contract/records/drama'
import type { ToChatUserInfo } from '@contract/records/otherUser'
import type {
  AwardSignal,
  CallFaceDetectionClose,
  DailyWiringData,
  NoticeJumpData,
  TaskFinishSignal,
  VideoFlipPushSignal,
  VideoPopupSignal,
} from '@contract/records/signals'
import type { UserFollowRuleData } from '@contract/records/user'
import type { ItemListChild, RechargeRemindData, RechargeRsp } from '@contract/records/wallet'
import type { TaskItem } from '@contract/records/tasks'
import type { ImConversation } from '@contract/relay'
import type { AgreementEnum, ChatMsgMenuEnum, RechargeWayEnum, SendMsgWayEnum } from '@/core/enums'
import type { CashierOrder } from '@/platform/cashier'
import { closeApp } from '@/platform/closeApp'
import type { WxAttempt } from '@/platform/wechat'
import type { Call } from '@/services/call/call'
import type { GiftReceiver } from '@/services/gifts/giftPanel'
import type { ChatMessage } from '@/services/im/convert'
import type { ItemKind } from '@/services/mall/itemManager'
import { Door } from './door'
import { present } from './present'
import { Toast } from './toast'

export interface PopupCallbackListener {
  title: string
  /** A grey second line. */
  subtitle?: string
  /** An icon of the icon set, before the title. */
  icon?: string
  /** A question before the callback: whoever answers no is back in the menu. */
  confirm?: () => Promise<boolean>
  callback?: (index: number) => void
}

/** One thing to be chosen from a list. */
export interface InfoPicker {
  title: string
  options: string[]
  /** Stands right of the chosen option. */
  unit?: string
}

export interface RapidWarmingParams {
  toUserId: number
  toAvatar: string
  /** What more intimacy opens, as the sheet names it. */
  feature: string
  /** The intimacy that it needs. */
  limit: number
}

interface TaskAwardItem {
  num: number | string
  type: number
}

/** What somebody has just got. */
export interface TaskAwardParams {
  /** May be empty. */
  title: string
  /** 1 for a sign-in, 2 for everything else. */
  type: 1 | 2
  list: TaskAwardItem[]
}

export const doors = {
  chatMsgMenu: new Door(() => import('@/features/chat/ChatMsgMenuPopup')),
  setRemark: new Door(() => import('@/features/chat/settings/SetRemarkPopup')),
  rapidWarming: new Door(() => import('@/features/chat/intimacy/RapidWarming')),
  intimacy: new Door(() => import('@/features/chat/intimacy/IntimacyInfo')),
  coinNotEnough: new Door(() => import('@/features/wallet/CoinNotEnoughBS')),
  recharge: new Door(() => import('@/features/wallet/RechargeBS')),
  rechargeMethod: new Door(() => import('@/features/wallet/RechargeMethodBS')),
  cashier: new Door(() => import('@/features/wallet/CashierBS')),
  firstRecharge: new Door(() => import('@/features/wallet/FirstRechargePopup')),
  rechargeConfirm: new Door(() => import('@/features/wallet/confirm/RechargeConfirmDialog')),
  rechargeWordSure: new Door(() => import('@/features/wallet/confirm/RechargeWordSureDialog')),
  rechargeAudioSure: new Door(() => import('@/features/wallet/confirm/RechargeAudioSureDialog')),
  rechargeVideoSure: new Door(() => import('@/features/wallet/confirm/RechargeVideoSureDialog')),
  rechargeQuestion: new Door(() => import('@/features/wallet/confirm/RechargeQuestionPopup')),
  ruleVideoSure: new Door(() => import('@/features/verify/RuleVideoSureDialog')),
  buyItem: new Door(() => import('@/features/mall/BuyItemPopup')),
  activityCarousel: new Door(() => import('@/features/activity/ActivityCarouselPopup')),
  invitePoster: new Door(() => import('@/features/activity/InvitePosterPopup')),
  vpRequired: new Door(() => import('@/features/vip/VPRequiredBS')),
  gifts: new Door(() => import('@/features/gifts/GiftPopup')),
  giftRemind: new Door(() => import('@/features/gifts/GiftRemindPopup')),
  awards: new Door(() => import('@/features/tasks/AwardsPopups')),
  sign: new Door(() => import('@/features/tasks/SignPopup')),
  redEnvelop: new Door(() => import('@/features/tasks/RedEnvelop')),
  systemAward: new Door(() => import('@/features/tasks/SystemAwardPopup')),
  task: new Door(() => import('@/features/tasks/TaskPopup')),
  searchNumber: new Door(() => import('@/features/home/SearchNumberPopup')),
  appPrivacy: new Door(() => import('@/features/login/AppPrivacyPopup')),
  agreementBS: new Door(() => import('@/features/login/AgreementBS')),
  wxConsent: new Door(() => import('@/features/login/WxConsentBS')),
  agreement: new Door(() => import('@/features/web/AgreementPopup')),
  invitePrivacy: new Door(() => import('@/features/web/InvitePrivacyWarnDialog')),
  teenagerWarn: new Door(() => import('@/features/main/TeenagerWarnPopup')),
  touristLogin: new Door(() => import('@/features/main/TouristLoginBS')),
  confirm: new Door(() => import('@/ui/popup/CommonConfirmPopup')),
  notice: new Door(() => import('@/ui/popup/CommonNoticePopup')),
  noticeJump: new Door(() => import('@/ui/popup/CommonNoticeJumpPopup')),
  menu: new Door(() => import('@/ui/popup/BottomMenu')),
  infoPicker: new Door(() => import('@/ui/popup/InfoPicker')),
  datePicker: new Door(() => import('@/ui/popup/DatePicker')),
  permissionTip: new Door(() => import('@/ui/popup/PermissionTip')),
  permissionSetting: new Door(() => import('@/ui/popup/PermissionSetting')),
  openStealthWarn: new Door(() => import('@/features/mine/OpenStealthWarnPopup')),
  permissionHelp: new Door(() => import('@/ui/popup/PermissionHelp')),
  logOff: new Door(() => import('@/features/settings/LogOffPopup')),
  logOffWithCode: new Door(() => import('@/features/settings/LogOffWithCodePopup')),
  required: new Door(() => import('@/ui/popup/RequiredPopup')),
  chatMore: new Door(() => import('@/features/messages/ChatMoreBS')),
  riskRemind: new Door(() => import('@/features/messages/RiskRemindPopup')),
  kefuMsg: new Door(() => import('@/features/messages/KefuMsgPopup')),
  information: new Door(() => import('@/features/messages/InformationPopup')),
  profileNotice: new Door(() => import('@/features/messages/ProfileNoticePopup')),
  consumeNotice: new Door(() => import('@/features/messages/ConsumeNoticePopup')),
  dailyWiring: new Door(() => import('@/features/match/DailyWiringPopup')),
  videoFlip: new Door(() => import('@/features/match/VideoFlipPopup')),
  grabChatMatch: new Door(() => import('@/features/match/GrabChatMatchPopup')),
  dramaEpisode: new Door(() => import('@/features/drama/DramaEpisodeBS')),
  dramaHistory: new Door(() => import('@/features/drama/DramaHistoryBS')),
  video: new Door(() => import('@/features/match/wall/VideoPopup')),
  callHangupWarn: new Door(() => import('@/features/call/popups/CallHangupWarnPopup')),
  callNofaceMaleWarn: new Door(() => import('@/features/call/popups/CallNofaceMaleWarnPopup')),
  callNofaceFemaleWarn: new Door(() => import('@/features/call/popups/CallNofaceFemaleWarnPopup')),
}

/** Fetched when it is used, since few people do. */
const cropPicture = new Door(() => import('@/features/media/CropPicture'))

const EXIT_WINDOW = 2000
let lastBackPressTime = 0

/** Opens every popup and sheet of the app, each by its name. */
export const Popup = {
  showAppPrivacyPopup: () => present(doors.appPrivacy, {}, { bgClose: false }),

  showAgreemengBS: async (type: AgreementEnum) =>
    (await present(doors.agreementBS, { type }, { look: 'sheet', stays: type === 'RECHARGE' })) === true,

  /** The consent page of a WeChat login, where it cannot have a window of its own. */
  showWxConsentBS: (attempt: WxAttempt) => present(doors.wxConsent, { attempt }, { look: 'sheet' }),

  /** Shows one agreement document: 1 real name, 2 privacy, 4 recharge, 5 user agreement. */
  showAgreementPopup: (id: number, title: string) =>
    present(doors.agreement, { id, title }, { uncounted: true }),

  showInvitePrivacyWarnPopup: async () =>
    (await present(doors.invitePrivacy, {}, { bgClose: false })) === true,

  showTeenagerWarnPopup: () => present(doors.teenagerWarn, {}, { bgClose: false }),

  showTouristLoginBS: () => present(doors.touristLogin, {}, { look: 'sheet' }),

  showCommonConfirmPopup: async (title: string, content: string, { confirmText = '确认' } = {}) =>
    (await present(doors.confirm, { title, content, confirmText })) === true,

  /** The content is split into lines at ";", and what stands in square brackets is highlighted. */
  showCommonNoticePopup: (title: string, content: string, { bgClose = true, btnText = '我知道了' } = {}) =>
    present(doors.notice, { title, content, btnText }, { bgClose }),

  /** A notice of the server that leads to a page. */
  showCommonNoticeJumpPopup: (data: NoticeJumpData) => present(doors.noticeJump, { data }),

  /** On the authentication page itself it leads nowhere. */
  showRealNameAuthRequiredPopup: (leadsToPage: boolean) =>
    present(doors.required, { missing: 'realName', leadsToPage }),
  showRealPersonAuthRequiredPopup: () => present(doors.required, { missing: 'realPerson' }),
  showSayHelloRequiredPopup: () => present(doors.required, { missing: 'sayHello' }),
  /** True when the user may and wants to hide. */
  showOpenStealthWarnPopup: async () => (await present(doors.openStealthWarn, {})) === true,
  showGrabChatOpenRequiredPopup: () => present(doors.required, { missing: 'grabChatOpen' }),
  /** A picture with the user and his code, which holds this text. */
  showInvitePosterPopup: (text: string) => present(doors.invitePoster, { text }),
  /** The gifts that can be given to somebody. */
  showGiftBS: (receiver: GiftReceiver, way: SendMsgWayEnum) =>
    present(doors.gifts, { receiver, way }, { look: 'sheet', isTransparentBg: true }),
  /** A costly gift: give it, chat instead, or neither. */
  showGiftRemindBS: () => present(doors.giftRemind, {}, { look: 'sheet' }),
  /** `willRunOut`: in a call that the coins are still enough for. */
  showCoinNotEnoughBS: (willRunOut: boolean) =>
    present(doors.coinNotEnough, { willRunOut }, { look: 'sheet' }),

  /** The coin packages, over the screen in use. */
  showRechargeBS: (rechargeWayEnum: RechargeWayEnum) =>
    present(doors.recharge, { rechargeWayEnum }, { look: 'sheet' }),
  /** The payment channel, or nothing. */
  showVPRechargeBS: () => present(doors.rechargeMethod, {}, { look: 'sheet', stays: true }),
  /**
   * The page of the payment provider. True when the order is known to be paid, false when it gives way to another one;
   * else it has to be asked for.
   */
  showCashierBS: (order: CashierOrder) => present(doors.cashier, { order }, { look: 'sheet', stays: true }),
  showFirstRechargePopup: (packs: RechargeRsp['first_recharge'], rechargeWayEnum: RechargeWayEnum) =>
    present(doors.firstRecharge, { packs, rechargeWayEnum }),

  // What the server may demand before a payment. Only their own buttons close them.
  showRechargeRiskConfirmDialog: async (data: RechargeRemindData) =>
    (await present(doors.rechargeConfirm, { data }, { bgClose: false, stays: true })) === true,
  showRechargeWordSureDialog: async (data: RechargeRemindData) =>
    (await present(doors.rechargeWordSure, { data }, { bgClose: false, stays: true })) === true,
  /** The address of the recorded voice, or nothing. */
  showRechargeAudioSureDialog: (data: RechargeRemindData) =>
    present(doors.rechargeAudioSure, { data }, { bgClose: false, stays: true }),
  /** The address of the recorded video, or nothing. */
  showRechargeVideoSureDialog: (data: RechargeRemindData) =>
    present(doors.rechargeVideoSure, { data }, { bgClose: false, stays: true }),
  showRechargeQuestionPopup: async (data: RechargeRemindData) =>
    (await present(doors.rechargeQuestion, { data }, { bgClose: false, stays: true })) === true,

  /** The address of the recorded video, or nothing. `isRequired`: there is no way round it. */
  showFollowRuleVideoSureDialog: (data: UserFollowRuleData, isRequired: boolean) =>
    present(doors.ruleVideoSure, { data }, { bgClose: !isRequired }),

  /** A feature is for members alone. */
  showVPRequiredBS: () => present(doors.vpRequired, {}, { look: 'sheet' }),

  /** Asks before coins are spent on something to wear. */
  showBuyItemPopup: (kind: ItemKind, item: ItemListChild) => present(doors.buyItem, { kind, item }),

  /** The menu over a message that was pressed long. */
  showChatMsgMenuPopup: async (bubble: DOMRect, actions: ChatMsgMenuEnum[], message: ChatMessage) => {
    if (actions.length === 0) return
    await present(doors.chatMsgMenu, { bubble, actions, message }, { isTransparentBg: true, uncounted: true })
  },
  /** True when the user has confirmed a name. */
  showSetRemarkPopup: async (userId: number) => (await present(doors.setRemark, { userId })) === true,
  /** The peer's prices: of a message, and of a minute of voice and video calls. */
  showConsumeNoticePopup: (chat: number, voice: number, video: number) =>
    present(doors.consumeNotice, { chat, voice, video }),
  showProfileNoticePopup: () => present(doors.profileNotice, {}),

  /** A feature is still closed to this pair. From a chat its button leads back to it. */
  showRapidWarmingBS: (params: RapidWarmingParams, from?: 'chat') =>
    present(doors.rapidWarming, { ...params, isInChat: from === 'chat' }, { look: 'sheet' }),
  /** The same for following and for the settings of a chat; the tips are lines split at ";". */
  showRapidWarmingFollowBS: (params: RapidWarmingParams, tips: string) =>
    present(doors.rapidWarming, { ...params, tips }, { look: 'sheet' }),
  /** How close the user is to somebody, and what each level brings. */
  showIntimacyPopup: (card: ToChatUserInfo) => present(doors.intimacy, { card }),
  showRiskRemindPopup: () => present(doors.riskRemind, {}, { bgClose: false }),
  showKefuMsgPopup: (conversations: ImConversation[]) => present(doors.kefuMsg, { conversations }),
  showInformationPopup: (data: Record<string, unknown>) => present(doors.information, { data }),
  /** Only its own buttons close it. */
  showActivityCarouselPopup: (banners: BannerRsp) =>
    present(doors.activityCarousel, { banners }, { bgClose: false }),
  /** The suggested people of the day. */
  showDailyWiringPopup: (data: DailyWiringData) => present(doors.dailyWiring, { data }, { bgClose: false }),
  /** Women whom a man may ring all at once. */
  showVideoFlipPopup: (offer: VideoFlipPushSignal) => present(doors.videoFlip, { offer }, { bgClose: false }),
  /** Somebody with her video, and a call to her. */
  showVideoPopup: (offer: VideoPopupSignal) => present(doors.video, { offer }, { bgClose: false }),
  /** The envelope of a finished task: opening it claims the award. */
  showTaskFinishPopup: (signal: TaskFinishSignal) =>
    present(doors.redEnvelop, { signal }, { bgClose: false }),
  /** The envelope of what the server has given already. */
  showSystemAwardPopup: (signal: AwardSignal) => present(doors.systemAward, { signal }, { bgClose: false }),

  /** The last confirmation of a deletion. */
  showLogOffPopup: () => present(doors.logOff, {}),
  /** The same with the code that was sent to this number. */
  showLogOffWithCodePopup: (phone: string) => present(doors.logOffWithCode, { phone }),
  /** All days of the sign-in, and the way to sign in for today. */
  showSignPopup: () => present(doors.sign, {}),
  showAwardsPopup: (awards: TaskAwardParams) => present(doors.awards, { awards }),
  /** What is to do and to claim, by the first tasks. */
  showTaskPopup: (tasks: TaskItem[]) => present(doors.task, { tasks }),
  /** For administrators: leads to the user with a number. */
  showSearchNumberPopup: () => present(doors.searchNumber, {}),
  /** Offers a man a match. */
  showGrabChatMatchPopup: () => present(doors.grabChatMatch, {}),
  /** The number of the chosen episode, or nothing. */
  showDramaEpisodeBS: (drama: DramaItem) => present(doors.dramaEpisode, { drama }, { look: 'sheet' }),
  /** The dramas that the user has watched. The chosen one, or nothing. */
  showDramaHistoryBS: () => present(doors.dramaHistory, {}, { look: 'sheet' }),

  /** Asks before the user leaves his call. True to hang up. */
  showCallHangupWarnPopup: async (call: Call) => (await present(doors.callHangupWarn, { call })) === true,
  /** No face was found in the peer's picture. True to hang up. */
  showCallNofaceMaleWarnPopup: async (signal: CallFaceDetectionClose, call: Call) =>
    (await present(doors.callNofaceMaleWarn, { signal, call }, { bgClose: false })) === true,
  /** No face was found in the own picture. */
  showCallNofaceFemaleWarnPopup: (signal: CallFaceDetectionClose, call: Call) =>
    present(doors.callNofaceFemaleWarn, { signal, call }, { bgClose: false }),

  /** What can be done with all conversations. */
  showChatMoreBS: () => present(doors.chatMore, {}, { look: 'sheet', uncounted: true }),

  /** The menu that slides up from the bottom. A tap on a row closes it. */
  bottomPopup: (rows: PopupCallbackListener[]) =>
    present(doors.menu, { rows }, { look: 'sheet', uncounted: true }),

  /** The square that the user has cut out of a picture, or nothing. */
  showCropPicture: (picture: Blob) => present(cropPicture, { picture }, { isFull: true }),

  /** The position of the chosen option, or nothing. */
  showInfoPicker: (picker: InfoPicker, index: number) =>
    present(doors.infoPicker, { picker, index }, { look: 'sheet' }),

  /** The chosen day, or nothing. */
  showDatePicker: (initial: Date) => present(doors.datePicker, { initial }, { look: 'sheet' }),

  showPermissionTip: (text: string) => present(doors.permissionTip, { text }, { bgClose: false }),

  /** True when the user follows the explanation how to allow it. */
  showPermissionSetting: async (title: string, hint: string) =>
    (await present(doors.permissionSetting, { title, hint })) === true,

  /** Where the user changes what this site may do. */
  showPermissionHelp: () => present(doors.permissionHelp, {}),

  /** The back key on a page that has nothing under it: the second press within two seconds ends the app. */
  programRollback(): true {
    if (Date.now() - lastBackPressTime < EXIT_WINDOW) {
      setTimeout(closeApp, 200)
    } else {
      Toast.show('再按一次将退出Kivora', 'center')
      lastBackPressTime = Date.now()
    }
    return true
  },
}
