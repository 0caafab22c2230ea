import type { AcquisitionItem } from '@contract/records/help'
import type { ExchangeItem } from '@contract/records/earnings'
import type { DynamicItemRsp, SubjectItemRsp } from '@contract/records/feed'
import type { AppoRspItem } from '@contract/records/match'
import type { Call } from '@/services/call/call'
import { Door } from './door'

export interface ImgViewerParams {
  /** The picture shown first. */
  index: number
  urls: string[]
}

export interface VideoViewerCommonParams {
  url: string
  /** Width by height, as far as it is known: the video takes this much room until it is there. */
  aspectRatio: number
}

export interface VideoViewerParams {
  /** The person shown first. */
  index: number
  list: AppoRspItem[]
}

export interface VideoParams {
  takes: 'video'
  /** Stand over the picture: what to do, and what to read aloud. */
  lines: [string, string]
  /** Seconds after which the recording stops by itself. */
  longest: number
}

/** A picture is shown before it is used. The portrait of a live check takes itself. */
export type CameraParams = VideoParams | { takes: 'picture' | 'portrait' }

export interface ChatDialogParams {
  /** The peer. */
  userId: number
  avatar: string
  nickname: string
  /** 2 male, 3 female. */
  sex: number
  /** 3 marks an official account. */
  groupFlg?: number
}

export interface ReportParams {
  targetId: number
  /** 1 a user, 2 a post. */
  targetKind: 1 | 2
}

/** Every screen of the app that is opened by name, and what it takes. */
export interface Routes {
  LAUNCH: void
  ROOT: void
  LOGIN: void
  PHONE_LOGIN: void
  FILLINFO: void
  EDITPROFILE: void
  /** A user id. */
  PERSONAL_PAGE: number
  GUARD_LIST: void
  /** A user id. */
  GUARD_RANK: number
  BLACK_LIST: void
  /** The tab shown first. */
  FRIENDS_LIST: number
  /** The tab shown first. */
  MAIL_LIST: number | void
  /** 1 video, 2 voice. */
  GRAB_LIST: number
  CALL_RECORD: void
  GRAB_CHAT_VOICE: void
  GRAB_CHAT_VIDEO: void
  MARKET: void
  CALLING_CONTACT: void
  IMAGE_VIEWER: ImgViewerParams
  /** Closes with what was taken. */
  CAMERA: CameraParams
  VIDEO_VIEWER: VideoViewerParams
  VOICE_RECORD: void
  EFFECTS_BEAUTY_SETTING: void
  CHAT_DIALOG: ChatDialogParams
  /** A user id. */
  CHAT_DIALOG_SETTING: number
  SYSTEM_MESSAGE: void
  RECENT_VISIT: void
  SOCIAL_NOTICE: void
  SUPER_INVITE: void
  SUPER_INVITE_PROFIT_STATISTICS: void
  SUPER_INVITE_CHILD_APPLY: void
  SUPER_INVITE_APPLY_RECORD: void
  SUPER_INVITE_CHILD_MEMBER: number
  TAG_SETTING: void
  /** The topic to post under. */
  SOCIAL_RELEASE: SubjectItemRsp | void
  TOURIST_PAGE: void
  SOCIAL_INFO: DynamicItemRsp
  /** A topic id. */
  SUBJECT_INFO: number
  /** A user id. */
  SOCIAL_USER: number
  ADD_COMMON_WORD: void
  /** A box id. */
  GIFT_BLIND_BOX: number
  REPORT: ReportParams
  WALLET: void
  /** 1 points income, else points exchange. */
  MALE_EXCHANGE: number
  FEMALE_EXCHANGE: void
  FEMALE_GROW_UP: void
  EXCHANGE_APPLY: ExchangeItem
  EXCHANGE_APPLY_SUCCESS: void
  SCORE_RECORD: void
  EXCHANGE_RECORD: void
  COIN_RECORD: void
  AUTHENTICATION: void
  REAL_NAME_AUTHENTICATION: void
  REAL_PERSON_AUTHENTICATION: void
  COVER_AUTHENTICATION: void
  HOME_COVER_AUTHENTICATION: void
  MY_ALBUM: void
  CUSTOMER_SERVICE: void
  /** A question group. */
  QUESTION_MORE: number
  QUESTION_INFO: { id: number; title: string }
  FEEDBACK: void
  SETTING: void
  PRIVACY_SETTING: void
  MSG_NOTIFY_SETTING: void
  SYSTEM_PERMISSION: void
  CHARGE_SETTING: void
  BIND_PHONE: void
  ACCOUNT_SETTING: void
  /** Whether it tells that the account is gone already. */
  ACCOUNT_LOGOUT: { isGone: true } | void
  SAY_HELLO_SETTING: void
  ABOUT_US: void
  AGREEMENT_CENTER: void
  TEENAGERS_MODE: void
  SAY_HELLO_VOICE_RECORD: void
  BIND_INVITE_CODE: void
  AGREEMENT_INFO: { id: number; title: string }
  COMMON_PRIVACY: { url: string; title: string }
  FU_LI: void
  /** The call that is held. */
  CALL_MAIN_PAGE: Call
  VIDEO_VIEWER_COMMON: VideoViewerCommonParams
  ACQUISITION: void
  ACQUISITION_INFO: AcquisitionItem
  INVITE: void
  CONVENTION: void
  FRAUD_PREVENTION: void
  ON_TV: void
  VIOLATION: void
  CUSTOMER_SERVICE_DIALOG: void
  /** A user id. */
  GIFT_WALL: number
  TREASURY: void
  BLIND_BOX: void
  CALL_REMIND: void
  ONLINE_NOTICE: void
  SEARCH_USER: void
  /** An address, or a path under the root of the in-app web pages. */
  COMMON_WEB_VIEW: string
  VP_PAGE: void
  DRAMA_PAGE: void
  TEST_PAGE: void
  /** The address of the customer service's web chat. */
  KEFU_53_VIEW: string
  GRAB_MATCH_MALE_RECORD: void
  GRAB_MATCH_FEMALE_RECORD: void
}

export type RouteName = keyof Routes

/** Pages that need no more than their name. */
export type PlainRoute = { [Name in RouteName]: void extends Routes[Name] ? Name : never }[RouteName]

/** What a page component gets. `close` gives its opener a result. */
export interface PageProps<Args = void> {
  args: Args
  close(result?: unknown): void
}

type Doors = { [Name in RouteName]: Door<PageProps<Routes[Name]>> }

export const routes: Doors = {
  LAUNCH: new Door(() => import('@/features/login/LaunchPage')),
  ROOT: new Door(() => import('@/features/main/MainFrame')),
  LOGIN: new Door(() => import('@/features/login/LoginPage')),
  PHONE_LOGIN: new Door(() => import('@/features/login/PhoneLoginPage')),
  FILLINFO: new Door(() => import('@/features/login/FillInfoPage')),
  TOURIST_PAGE: new Door(() => import('@/features/main/TouristPage')),
  IMAGE_VIEWER: new Door(() => import('@/features/media/ImgViewer')),
  VIDEO_VIEWER: new Door(() => import('@/features/match/wall/VideoViewer')),
  VIDEO_VIEWER_COMMON: new Door(() => import('@/features/media/VideoViewerCommon')),
  GRAB_CHAT_VIDEO: new Door(() => import('@/features/match/GrabChatVideo')),
  GRAB_CHAT_VOICE: new Door(() => import('@/features/match/GrabChatVoice')),
  GRAB_LIST: new Door(() => import('@/features/match/GrabChatList')),
  GRAB_MATCH_MALE_RECORD: new Door(() => import('@/features/match/GrabMatchMaleRecord')),
  GRAB_MATCH_FEMALE_RECORD: new Door(() => import('@/features/match/GrabMatchFemaleRecord')),
  PERSONAL_PAGE: new Door(() => import('@/features/personal/PersonalPage')),
  FRAUD_PREVENTION: new Door(() => import('@/features/web/FraudPrevention')),
  COMMON_WEB_VIEW: new Door(() => import('@/features/web/CommonWebView')),
  CALL_MAIN_PAGE: new Door(() => import('@/features/call/CallMainPage')),
  CHAT_DIALOG: new Door(() => import('@/features/chat/ChatPage')),
  CHAT_DIALOG_SETTING: new Door(() => import('@/features/chat/settings/ChatSettingPage')),
  ADD_COMMON_WORD: new Door(() => import('@/features/chat/input/CommonWordAdd')),
  GIFT_BLIND_BOX: new Door(() => import('@/features/gifts/GiftBlindBox')),
  BLIND_BOX: new Door(() => import('@/features/gifts/BlindBoxPage')),
  EFFECTS_BEAUTY_SETTING: new Door(() => import('@/features/beauty/EffectsBeautySetting')),
  EDITPROFILE: new Door(() => import('@/features/mine/profile/EditProfilePage')),
  MY_ALBUM: new Door(() => import('@/features/mine/profile/MyAlbumPage')),
  TAG_SETTING: new Door(() => import('@/features/mine/profile/TagSetting')),
  VOICE_RECORD: new Door(() => import('@/features/mine/recorder/VoiceRecordPage')),
  SAY_HELLO_SETTING: new Door(() => import('@/features/mine/greetings/SayHelloSetting')),
  SAY_HELLO_VOICE_RECORD: new Door(() => import('@/features/mine/recorder/SayHelloVoiceRecord')),
  SETTING: new Door(() => import('@/features/settings/SysSetting')),
  ACCOUNT_SETTING: new Door(() => import('@/features/settings/AccountSetting')),
  ACCOUNT_LOGOUT: new Door(() => import('@/features/settings/AccountLogout')),
  BIND_INVITE_CODE: new Door(() => import('@/features/settings/BindInviteCode')),
  PRIVACY_SETTING: new Door(() => import('@/features/settings/PrivacySetting')),
  MSG_NOTIFY_SETTING: new Door(() => import('@/features/settings/MsgNotifySetting')),
  CALL_REMIND: new Door(() => import('@/features/settings/CallRemindSetting')),
  SYSTEM_PERMISSION: new Door(() => import('@/features/settings/SystemPermission')),
  CHARGE_SETTING: new Door(() => import('@/features/settings/ChargeSetting')),
  TEENAGERS_MODE: new Door(() => import('@/features/settings/TeenagersMode')),
  AGREEMENT_CENTER: new Door(() => import('@/features/settings/AgreementCenter')),
  AGREEMENT_INFO: new Door(() => import('@/features/web/AgreementInfo')),
  ACQUISITION: new Door(() => import('@/features/settings/Acquisition')),
  ACQUISITION_INFO: new Door(() => import('@/features/settings/AcquisitionInfo')),
  ABOUT_US: new Door(() => import('@/features/settings/AboutUs')),
  CONVENTION: new Door(() => import('@/features/web/Convention')),
  VIOLATION: new Door(() => import('@/features/web/Violation')),
  ON_TV: new Door(() => import('@/features/web/OnTvView')),
  CALLING_CONTACT: new Door(() => import('@/features/call/TRTCCalling')),
  TEST_PAGE: new Door(() => import('@/features/beauty/TestPage')),
  SYSTEM_MESSAGE: new Door(() => import('@/features/messages/SystemMessage')),
  RECENT_VISIT: new Door(() => import('@/features/messages/RecentVisit')),
  CALL_RECORD: new Door(() => import('@/features/messages/CallRecord')),
  ONLINE_NOTICE: new Door(() => import('@/features/messages/OnlineNoticePage')),
  FU_LI: new Door(() => import('@/features/tasks/FuLi')),
  FEMALE_GROW_UP: new Door(() => import('@/features/tasks/FemaleGrowUp')),
  SEARCH_USER: new Door(() => import('@/features/messages/SearchUserPage')),
  CAMERA: new Door(() => import('@/features/media/CameraPage')),
  WALLET: new Door(() => import('@/features/wallet/Wallet')),
  COIN_RECORD: new Door(() => import('@/features/wallet/CoinRecord')),
  FEMALE_EXCHANGE: new Door(() => import('@/features/earnings/FemaleExchange')),
  MALE_EXCHANGE: new Door(() => import('@/features/earnings/MaleExchange')),
  EXCHANGE_APPLY: new Door(() => import('@/features/earnings/ExchangeApply')),
  EXCHANGE_APPLY_SUCCESS: new Door(() => import('@/features/earnings/ExchangeApplySuccess')),
  EXCHANGE_RECORD: new Door(() => import('@/features/earnings/ExchangeRecord')),
  SCORE_RECORD: new Door(() => import('@/features/earnings/ScoreRecord')),
  TREASURY: new Door(() => import('@/features/earnings/TreasuryPage')),
  SUPER_INVITE: new Door(() => import('@/features/agency/SuperInviteStatics')),
  SUPER_INVITE_PROFIT_STATISTICS: new Door(() => import('@/features/agency/SuperInviteProfitStatics')),
  SUPER_INVITE_CHILD_MEMBER: new Door(() => import('@/features/agency/SuperInviteChildUserStat')),
  SUPER_INVITE_CHILD_APPLY: new Door(() => import('@/features/agency/SuperInviteChildApply')),
  SUPER_INVITE_APPLY_RECORD: new Door(() => import('@/features/agency/SuperInviteApplyRecord')),
  BIND_PHONE: new Door(() => import('@/features/settings/BindPhone')),
  COMMON_PRIVACY: new Door(() => import('@/features/web/CommonPrivacy')),
  VP_PAGE: new Door(() => import('@/features/vip/VPPage')),
  FRIENDS_LIST: new Door(() => import('@/features/relations/FriendsList')),
  MAIL_LIST: new Door(() => import('@/features/relations/MailList')),
  BLACK_LIST: new Door(() => import('@/features/relations/BlackList')),
  GUARD_LIST: new Door(() => import('@/features/relations/GuardList')),
  GUARD_RANK: new Door(() => import('@/features/relations/GuardRankList')),
  INVITE: new Door(() => import('@/features/web/Invite')),
  MARKET: new Door(() => import('@/features/mall/Market')),
  AUTHENTICATION: new Door(() => import('@/features/verify/Authentication')),
  REAL_PERSON_AUTHENTICATION: new Door(() => import('@/features/verify/RealPersonAuthentication')),
  REAL_NAME_AUTHENTICATION: new Door(() => import('@/features/verify/RealNameAuthentication')),
  COVER_AUTHENTICATION: new Door(() => import('@/features/verify/CoverAuthentication')),
  HOME_COVER_AUTHENTICATION: new Door(() => import('@/features/verify/HomeCoverAuthentication')),
  SOCIAL_NOTICE: new Door(() => import('@/features/feed/SocialNotice')),
  SOCIAL_RELEASE: new Door(() => import('@/features/feed/SocialRelease')),
  SOCIAL_INFO: new Door(() => import('@/features/feed/SocialInfo')),
  SOCIAL_USER: new Door(() => import('@/features/feed/SocialUserList')),
  SUBJECT_INFO: new Door(() => import('@/features/feed/SubjectInfo')),
  DRAMA_PAGE: new Door(() => import('@/features/drama/DramaPage')),
  GIFT_WALL: new Door(() => import('@/features/gifts/GiftWall')),
  CUSTOMER_SERVICE: new Door(() => import('@/features/help/CustomerService')),
  QUESTION_MORE: new Door(() => import('@/features/help/QuestionMore')),
  QUESTION_INFO: new Door(() => import('@/features/help/QuestionInfo')),
  CUSTOMER_SERVICE_DIALOG: new Door(() => import('@/features/help/CustomerServiceDialog')),
  KEFU_53_VIEW: new Door(() => import('@/features/web/Kefu53View')),
  REPORT: new Door(() => import('@/features/help/Report')),
  FEEDBACK: new Door(() => import('@/features/help/SysFeedback')),
}
