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
import { layers } from './layers'
import { present } from './present'
import { Toast } from './toast'

export interface PopupCallbackListener {
  title: string
  /** A grey second line. */
  subtitle?: string
  /** An icon of the icon set, before the title. */
  icon?: string
  /** Asks the user something before `callback` runs. If the answer is no, the menu stays open. */
  confirm?: () => Promise<boolean>
  callback?: (index: number) => void
}

/** A list from which the user chooses one option. */
export interface InfoPicker {
  title: string
  options: string[]
  /** The unit, shown to the right of the chosen option. */
  unit?: string
}

export interface RapidWarmingParams {
  toUserId: number
  toAvatar: string
  /** Name of the feature that is still closed to the pair, as the sheet shows it. */
  feature: string
  /** The intimacy that the feature needs, in °C. */
  limit: number
}

interface TaskAwardItem {
  num: number | string
  /** See `AwardKind`. */
  type: number
}

/** The awards that the user has just received. */
export interface TaskAwardParams {
  /** May be empty. */
  title: string
  /** What the awards are for: 1 the daily sign-in, 2 anything else. */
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

/** Not in `doors`, whose code is fetched ahead of time: few people crop a picture. */
const cropPicture = new Door(() => import('@/features/media/CropPicture'))

/** Milliseconds in which a second press of the back key closes the app. */
const EXIT_WINDOW = 2000
let lastBackPressTime = 0

/** Opens most popups and sheets of the app. Features open some others themselves, with `present`. */
export const Popup = {
  showAppPrivacyPopup: () => present(doors.appPrivacy, {}, { bgClose: false }),

  showAgreemengBS: async (type: AgreementEnum) =>
    (await present(doors.agreementBS, { type }, { look: 'sheet', stays: type === 'RECHARGE' })) === true,

  /** The consent page of a WeChat login, if the browser opens no window for it. */
  showWxConsentBS: (attempt: WxAttempt) => present(doors.wxConsent, { attempt }, { look: 'sheet' }),

  /** Shows an agreement. `id`: 1 real-name check, 2 privacy, 4 recharge, 5 user agreement. */
  showAgreementPopup: (id: number, title: string) =>
    present(doors.agreement, { id, title }, { uncounted: true }),

  showInvitePrivacyWarnPopup: async () =>
    (await present(doors.invitePrivacy, {}, { bgClose: false })) === true,

  showTeenagerWarnPopup: () => present(doors.teenagerWarn, {}, { bgClose: false, outlivesCall: true }),

  showTouristLoginBS: () => present(doors.touristLogin, {}, { look: 'sheet' }),

  showCommonConfirmPopup: async (
    title: string,
    content: string,
    { confirmText = '确认', outlivesCall = false } = {},
  ) => (await present(doors.confirm, { title, content, confirmText }, { outlivesCall })) === true,

  /**
   * The content is split into lines at ";", and text in square brackets is highlighted. Without `bgClose`, the caller
   * acts when the popup closes, so only its button closes it, not the end of a call.
   */
  showCommonNoticePopup: (
    title: string,
    content: string,
    { bgClose = true, btnText = '我知道了', staysOnTop = false } = {},
  ) => present(doors.notice, { title, content, btnText }, { bgClose, outlivesCall: !bgClose, staysOnTop }),

  /** A notice of the server that leads to a page. */
  showCommonNoticeJumpPopup: (data: NoticeJumpData) =>
    present(doors.noticeJump, { data }, { outlivesCall: true }),

  /** `leadsToPage`: whether the button opens the authentication page. False on that page itself. */
  showRealNameAuthRequiredPopup: (leadsToPage: boolean) =>
    present(doors.required, { missing: 'realName', leadsToPage }),
  showRealPersonAuthRequiredPopup: () => present(doors.required, { missing: 'realPerson' }),
  showSayHelloRequiredPopup: () => present(doors.required, { missing: 'sayHello' }),
  /** Explains what it means to be hidden. True if the user may be hidden, and wants to. */
  showOpenStealthWarnPopup: async () => (await present(doors.openStealthWarn, {})) === true,
  showGrabChatOpenRequiredPopup: () => present(doors.required, { missing: 'grabChatOpen' }),
  /** Shows a poster with the user's picture and user number, and `text` as a QR code. */
  showInvitePosterPopup: (text: string) => present(doors.invitePoster, { text }),
  /** Lets the user choose and send a gift. */
  showGiftBS: (receiver: GiftReceiver, way: SendMsgWayEnum) =>
    present(doors.gifts, { receiver, way }, { look: 'sheet', isTransparentBg: true }),
  /** Asks before an expensive gift is sent. The answer is 'give', 'chat' (go on chatting instead) or nothing. */
  showGiftRemindBS: () => present(doors.giftRemind, {}, { look: 'sheet' }),
  /** `willRunOut`: true if the coins will soon run out in a call, false if they are not enough for something now. */
  showCoinNotEnoughBS: (willRunOut: boolean) =>
    present(doors.coinNotEnough, { willRunOut }, { look: 'sheet', sellsCoins: true }),

  /**
   * Offers the coin packs in a sheet, so that the user need not leave the page. Replaces a sheet that a call covers:
   * both would be open after the call.
   */
  showRechargeBS(rechargeWayEnum: RechargeWayEnum) {
    for (const layer of layers.open) if (layer.options.sellsCoins) layers.close(layer)
    return present(
      doors.recharge,
      { rechargeWayEnum },
      { look: 'sheet', sellsCoins: true, outlivesCall: true },
    )
  },
  /** Asks how to pay. Gives the payment channel, or nothing if the user closes the sheet. */
  showVPRechargeBS: () => present(doors.rechargeMethod, {}, { look: 'sheet', stays: true }),
  /**
   * The page of the payment provider. Gives true if the order is known to be paid, and false if another purchase has
   * taken its place. Otherwise gives nothing: the provider then has to be asked.
   */
  showCashierBS: (order: CashierOrder) => present(doors.cashier, { order }, { look: 'sheet', stays: true }),
  showFirstRechargePopup: (packs: RechargeRsp['first_recharge'], rechargeWayEnum: RechargeWayEnum) =>
    present(doors.firstRecharge, { packs, rechargeWayEnum }, { sellsCoins: true, outlivesCall: true }),

  // The confirmations that the server may demand before a payment. Only their own buttons close them.
  showRechargeRiskConfirmDialog: async (data: RechargeRemindData) =>
    (await present(doors.rechargeConfirm, { data }, { bgClose: false, stays: true })) === true,
  showRechargeWordSureDialog: async (data: RechargeRemindData) =>
    (await present(doors.rechargeWordSure, { data }, { bgClose: false, stays: true })) === true,
  /** Asks the user to read a sentence aloud. Gives the address of the recording, or nothing. */
  showRechargeAudioSureDialog: (data: RechargeRemindData) =>
    present(doors.rechargeAudioSure, { data }, { bgClose: false, stays: true }),
  /** Asks the user to read a sentence to the camera. Gives the address of the video, or nothing. */
  showRechargeVideoSureDialog: (data: RechargeRemindData) =>
    present(doors.rechargeVideoSure, { data }, { bgClose: false, stays: true }),
  showRechargeQuestionPopup: async (data: RechargeRemindData) =>
    (await present(doors.rechargeQuestion, { data }, { bgClose: false, stays: true })) === true,

  /**
   * Asks the user to read the rules of the app to the camera. Gives the address of the video, or nothing. If
   * `isRequired`, the user cannot close the popup without a video.
   */
  showFollowRuleVideoSureDialog: (data: UserFollowRuleData, isRequired: boolean) =>
    present(doors.ruleVideoSure, { data }, { bgClose: !isRequired, outlivesCall: true }),

  /** Says that a feature is only for VIP members, and offers the membership. */
  showVPRequiredBS: () => present(doors.vpRequired, {}, { look: 'sheet' }),

  /** Shows the price of an avatar frame or a chat bubble, and lets the user buy it. */
  showBuyItemPopup: (kind: ItemKind, item: ItemListChild) => present(doors.buyItem, { kind, item }),

  /** The menu of a message, after a long press on its bubble. */
  showChatMsgMenuPopup: async (bubble: DOMRect, actions: ChatMsgMenuEnum[], message: ChatMessage) => {
    if (actions.length === 0) return
    await present(doors.chatMsgMenu, { bubble, actions, message }, { isTransparentBg: true, uncounted: true })
  },
  /** Lets the user give a person a name that only the user sees. True if the user has confirmed a name. */
  showSetRemarkPopup: async (userId: number) => (await present(doors.setRemark, { userId })) === true,
  /** The peer's prices in coins: for a message, and for a minute of voice and video calls. */
  showConsumeNoticePopup: (chat: number, voice: number, video: number) =>
    present(doors.consumeNotice, { chat, voice, video }),
  showProfileNoticePopup: () => present(doors.profileNotice, {}),

  /**
   * Says how much intimacy a pair still lacks for a feature. With `from`, the sheet's button leads back to their chat.
   */
  showRapidWarmingBS: (params: RapidWarmingParams, from?: 'chat') =>
    present(doors.rapidWarming, { ...params, isInChat: from === 'chat' }, { look: 'sheet' }),
  /** Like `showRapidWarmingBS`, for following a person and for chat settings. `tips` is split into lines at ";". */
  showRapidWarmingFollowBS: (params: RapidWarmingParams, tips: string) =>
    present(doors.rapidWarming, { ...params, tips }, { look: 'sheet' }),
  /** How close the user and the peer are, and what each level of intimacy brings. */
  showIntimacyPopup: (card: ToChatUserInfo) => present(doors.intimacy, { card }),
  showRiskRemindPopup: () => present(doors.riskRemind, {}, { bgClose: false, outlivesCall: true }),
  showKefuMsgPopup: (conversations: ImConversation[]) => present(doors.kefuMsg, { conversations }),
  showInformationPopup: (data: Record<string, unknown>) =>
    present(doors.information, { data }, { outlivesCall: true }),
  showActivityCarouselPopup: (banners: BannerRsp) =>
    present(doors.activityCarousel, { banners }, { bgClose: false, outlivesCall: true }),
  /** The suggested people of the day. */
  showDailyWiringPopup: (data: DailyWiringData) =>
    present(doors.dailyWiring, { data }, { bgClose: false, outlivesCall: true }),
  /** Offers a man several women to call at the same time. The first one who answers gets the call. */
  showVideoFlipPopup: (offer: VideoFlipPushSignal) => present(doors.videoFlip, { offer }, { bgClose: false }),
  /** Offers a video call with a person whom the server recommends, and shows that person's video. */
  showVideoPopup: (offer: VideoPopupSignal) => present(doors.video, { offer }, { bgClose: false }),
  /** The envelope of a finished task: opening it claims the award. */
  showTaskFinishPopup: (signal: TaskFinishSignal) =>
    present(doors.redEnvelop, { signal }, { bgClose: false, outlivesCall: true }),
  /** A red envelope for an award that the user already has. */
  showSystemAwardPopup: (signal: AwardSignal) =>
    present(doors.systemAward, { signal }, { bgClose: false, outlivesCall: true }),

  /** Asks for the last time before the account is deleted, if the account has no phone number. */
  showLogOffPopup: () => present(doors.logOff, {}),
  /** Like `showLogOffPopup`, for accounts with a phone number: also asks for the code that was sent to it. */
  showLogOffWithCodePopup: (phone: string) => present(doors.logOffWithCode, { phone }),
  /** The awards of the daily sign-in, with the button for today. */
  showSignPopup: () => present(doors.sign, {}),
  showAwardsPopup: (awards: TaskAwardParams) => present(doors.awards, { awards }, { outlivesCall: true }),
  /** Some tasks, with buttons to do them or to claim their awards. */
  showTaskPopup: (tasks: TaskItem[]) => present(doors.task, { tasks }),
  /** Lets an official account enter a user number, and opens the page of that person. */
  showSearchNumberPopup: () => present(doors.searchNumber, {}),
  /** Offers a random match to a man. */
  showGrabChatMatchPopup: () => present(doors.grabChatMatch, {}),
  /** Lets the user choose an episode. Gives its number, or nothing. */
  showDramaEpisodeBS: (drama: DramaItem) => present(doors.dramaEpisode, { drama }, { look: 'sheet' }),
  /** Lets the user choose one of the dramas watched before. Gives the drama, or nothing. */
  showDramaHistoryBS: () => present(doors.dramaHistory, {}, { look: 'sheet' }),

  /** Asks whether the user really wants to hang up. True if so. */
  showCallHangupWarnPopup: async (call: Call) => (await present(doors.callHangupWarn, { call })) === true,
  /** Says that the peer's video shows no face. True if the user wants to hang up. */
  showCallNofaceMaleWarnPopup: async (signal: CallFaceDetectionClose, call: Call) =>
    (await present(doors.callNofaceMaleWarn, { signal, call }, { bgClose: false })) === true,
  /** Says that the user's own video shows no face. */
  showCallNofaceFemaleWarnPopup: (signal: CallFaceDetectionClose, call: Call) =>
    present(doors.callNofaceFemaleWarn, { signal, call }, { bgClose: false }),

  /** The menu of the message tab: search for a user, or mark all chats as read. */
  showChatMoreBS: () => present(doors.chatMore, {}, { look: 'sheet', uncounted: true }),

  /**
   * A menu that slides up from the bottom. A tap on a row closes it, unless the row asks a question first and the user
   * says no.
   */
  bottomPopup: (rows: PopupCallbackListener[]) =>
    present(doors.menu, { rows }, { look: 'sheet', uncounted: true }),

  /** Lets the user cut a square out of a picture. Gives the square, or nothing. */
  showCropPicture: (picture: Blob) => present(cropPicture, { picture }, { isFull: true }),

  /** Gives the position of the chosen option, or nothing. */
  showInfoPicker: (picker: InfoPicker, index: number) =>
    present(doors.infoPicker, { picker, index }, { look: 'sheet' }),

  /** Gives the chosen day, or nothing. */
  showDatePicker: (initial: Date) => present(doors.datePicker, { initial }, { look: 'sheet' }),

  /** Explains a request for a permission. False if the popup has closed without a tap, for example after a call. */
  showPermissionTip: async (text: string) =>
    (await present(doors.permissionTip, { text }, { bgClose: false })) === true,

  /** Offers to explain where a refused permission can be allowed. True if the user has confirmed the explanation. */
  showPermissionSetting: async (title: string, hint: string) =>
    (await present(doors.permissionSetting, { title, hint })) === true,

  /** Explains where the browser lets the user change the permissions of this site. */
  showPermissionHelp: () => present(doors.permissionHelp, {}),

  /**
   * Handles the back key on the lowest page: the first press shows a hint, a second one within two seconds closes the
   * app. Always gives true, which keeps the page open.
   */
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
