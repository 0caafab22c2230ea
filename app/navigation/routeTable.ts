import type { AcquisitionItem } from '@contract/records/help'
import type { ExchangeItem } from '@contract/records/earnings'
import type { DynamicItemRsp, SubjectItemRsp } from '@contract/records/feed'
import type { AppoRspItem } from '@contract/records/match'
import type { Call } from '@/services/call/call'
import type { FunctionComponent } from 'react'
import { Door } from './door'

export interface ImgViewerParams {
  /** The picture shown first. */
  index: number
  urls: string[]
}

export interface VideoViewerCommonParams {
  url: string
  /** Width divided by height, or 1 if that is unknown. It shapes the place of the video until the video has loaded. */
  aspectRatio: number
}

export interface VideoViewerParams {
  /** The person shown first. */
  index: number
  list: AppoRspItem[]
}

export interface VideoParams {
  takes: 'video'
  /** Two texts over the camera picture: what to do, and what to read aloud. */
  lines: [string, string]
  /** Seconds after which the recording stops by itself. */
  longest: number
}

/** The user confirms a video or picture before it is used. A portrait is taken automatically, after a live check. */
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

/** The pages that are opened by name, each with the type of its arguments. */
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
  /** The position of the tab shown first, from 0. */
  FRIENDS_LIST: number
  /** The position of the tab shown first, from 0. */
  MAIL_LIST: number | void
  /** The type of the matches: 1 video, 2 voice. */
  GRAB_LIST: number
  CALL_RECORD: void
  GRAB_CHAT_VOICE: void
  GRAB_CHAT_VIDEO: void
  MARKET: void
  CALLING_CONTACT: void
  IMAGE_VIEWER: ImgViewerParams
  /** Gives the picture or video, or undefined if the user leaves the page. */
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
  /** Id of the agent whose members are shown: 0 for the user. */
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
  /** Chooses the title: 1 for points income, any other number for points exchange. */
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
  /** The type of a group of questions. */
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
  /** With `isGone` the page says that the account has been deleted; otherwise the user can delete it there. */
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
  /** The current call. */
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

/** The names of pages that can be opened without arguments. */
export type PlainRoute = { [Name in RouteName]: void extends Routes[Name] ? Name : never }[RouteName]

/** The props of a page. `close` closes it; `Navigator.push` then resolves with the result. */
export interface PageProps<Args = void> {
  args: Args
  close(result?: unknown): void
}

type Doors = { [Name in RouteName]: Door<PageProps<Routes[Name]>> }

/** The pages that open without a signed-in user, and the main frame. */
const firstDoors = {
  LAUNCH: new Door(() => import('@/features/login/LaunchPage')),
  ROOT: new Door(() => import('@/features/main/MainFrame')),
  LOGIN: new Door(() => import('@/features/login/LoginPage')),
  PHONE_LOGIN: new Door(() => import('@/features/login/PhoneLoginPage')),
  FILLINFO: new Door(() => import('@/features/login/FillInfoPage')),
  TOURIST_PAGE: new Door(() => import('@/features/main/TouristPage')),
  IMAGE_VIEWER: new Door(() => import('@/features/media/ImgViewer')),
  KEFU_53_VIEW: new Door(() => import('@/features/web/Kefu53View')),
} satisfies Partial<Doors>

export type FirstRoute = keyof typeof firstDoors

const doors: Partial<Doors> = firstDoors

/** The door of a page. `ownPages.ts`, which lists the pages that are not in `firstDoors`, is loaded when needed. */
export function routeDoor<Name extends RouteName>(name: Name): Doors[Name] {
  return (doors[name] ??= new Door<never>(async () => {
    const { ownPages } = await import('./ownPages')
    return ownPages[name as keyof typeof ownPages]() as Promise<{ default: FunctionComponent<never> }>
  }) as Doors[Name])
}
