import type { BannerRsp } from '@contract/records/config'
import type {
  AwardSignal,
  DailyWiringData,
  NoticeJumpData,
  TaskFinishSignal,
  VideoFlipPushSignal,
  VideoPopupSignal,
} from '@contract/records/signals'
import type { ImConversation } from '@contract/relay'
import type { AgreementEnum } from '@/core/enums'
import { closeApp } from '@/platform/closeApp'
import type { WxAttempt } from '@/platform/wechat'
import { Door } from './door'
import { loading } from './loading'
import { present } from './present'
import { Toast } from './toast'

export interface PopupCallbackListener {
  title: string
  /** A grey second line. */
  subtitle?: string
  /** An icon of the icon set, before the title. */
  icon?: string
  callback?: (index: number) => void
}

export interface RapidWarmingParams {
  toUserId: number
  toAvatar: string
  /** What more intimacy opens, as the sheet names it. */
  feature: string
  /** The intimacy that it needs. */
  limit: number
}

const doors = {
  appPrivacy: new Door(() => import('@/features/login/AppPrivacyPopup')),
  agreementBS: new Door(() => import('@/features/login/AgreementBS')),
  wxConsent: new Door(() => import('@/features/login/WxConsentBS')),
  agreement: new Door(() => import('@/features/web/AgreementPopup')),
  invitePrivacy: new Door(() => import('@/features/web/InvitePrivacyWarnDialog')),
  teenagerWarn: new Door(() => import('@/features/main/TeenagerWarnPopup')),
  touristLogin: new Door(() => import('@/features/main/TouristLoginBS')),
  confirm: new Door(() => import('@/ui/popup/CommonConfirmPopup')),
  notice: new Door(() => import('@/ui/popup/CommonNoticePopup')),
  menu: new Door(() => import('@/ui/popup/BottomMenu')),
  datePicker: new Door(() => import('@/ui/popup/DatePicker')),
  permissionTip: new Door(() => import('@/ui/popup/PermissionTip')),
  permissionSetting: new Door(() => import('@/ui/popup/PermissionSetting')),
}

/** Answers as if the popup had been dismissed. */
function notBuilt(name: string): Promise<undefined> {
  console.warn(`${name} is not built yet`)
  return Promise.resolve(undefined)
}

const EXIT_WINDOW = 2000
let lastBackPressTime = 0

/** Opens every popup and sheet of the app, each by its name. */
export const Popup = {
  showAppPrivacyPopup: async () => (await present(doors.appPrivacy, {}, { bgClose: false })) === true,

  showAgreemengBS: async (type: AgreementEnum) =>
    (await present(doors.agreementBS, { type }, { look: 'sheet' })) === true,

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

  showRealNameAuthRequiredPopup: (_leadsToPage: boolean) => notBuilt('RealNameAuthRequiredPopup'),
  showSayHelloRequiredPopup: () => notBuilt('SayHelloRequiredPopup'),
  showGrabChatOpenRequiredPopup: () => notBuilt('GrabChatOpenRequiredPopup'),
  showInvitePosterPopup: (_address: string) => notBuilt('InvitePosterPopup'),
  showCoinNotEnoughBS: (_inCall: boolean) => notBuilt('CoinNotEnoughBS'),

  /** A feature is still closed to this pair. From a chat its button leads back to it. */
  showRapidWarmingBS: (_params: RapidWarmingParams, _from?: 'chat' | 'giftPanel') =>
    notBuilt('IntimacyPopup.rapidWarming'),
  /** The same for following and for the settings of a chat; the tips are lines split at ";". */
  showRapidWarmingFollowBS: (_params: RapidWarmingParams, _tips: string) =>
    notBuilt('IntimacyPopup.rapidWarmingFollow'),
  showRiskRemindPopup: () => notBuilt('RiskRemindPopup'),
  showKefuMsgPopup: (_conversations: ImConversation[]) => notBuilt('KefuMsgPopup'),
  showInformationPopup: (_data: Record<string, unknown>) => notBuilt('InformationPopup'),
  showCommonNoticeJumpPopup: (_data: NoticeJumpData) => notBuilt('CommonNoticeJumpPopup'),
  showActivityCarouselPopup: (_data: BannerRsp) => notBuilt('ActivityCarouselPopup'),
  showDailyWiringPopup: (_data: DailyWiringData) => notBuilt('DailyWiringPopup'),
  showVideoFlipPopup: (_data: VideoFlipPushSignal) => notBuilt('VideoFlipPopup'),
  showVideoPopup: (_data: VideoPopupSignal) => notBuilt('VideoPopup'),
  showTaskFinishPopup: (_data: TaskFinishSignal) => notBuilt('RedEnvelopePopup'),
  showSystemAwardPopup: (_data: AwardSignal) => notBuilt('RedEnvelopePopup'),

  /** The menu that slides up from the bottom. A tap on a row closes it. */
  bottomPopup: (rows: PopupCallbackListener[]) =>
    present(doors.menu, { rows }, { look: 'sheet', uncounted: true }),

  /** The chosen day, or nothing. */
  showDatePicker: (initial: Date) => present(doors.datePicker, { initial }, { look: 'sheet' }),

  showPermissionTip: (text: string) => present(doors.permissionTip, { text }, { bgClose: false }),

  /** True when the user follows the explanation how to allow it. */
  showPermissionSetting: async (title: string, hint: string) =>
    (await present(doors.permissionSetting, { title, hint })) === true,

  showLoading(desc = '上传中...') {
    loading.desc = desc
  },

  closeLoading() {
    loading.desc = null
  },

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
