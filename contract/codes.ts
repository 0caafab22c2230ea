/*
 * Numbers that mean the same in many records. A number that only one record uses is explained there.
 */

/** `sex` */
export const MALE = 2
export const FEMALE = 3
export type Sex = typeof MALE | typeof FEMALE

/** `group_flg` of official accounts, such as the customer service. */
export const OFFICIAL = 3

/** A switch of an account or a chat. */
export const ON = 1
export const OFF = 2

/** State of something that a reviewer has to approve: a check of the user, a picture, a video, a post and so on. */
export const REVIEWING = 1
export const PASSED = 2
export const REFUSED = 3

/**
 * `type` of a `user_change_signal`: which data of the signed-in user have changed. There are also 3, 4 and 5, for the
 * prepared greetings by voice, text and picture.
 */
export const Changed = {
  PROFILE: 1,
  MEDIA: 2,
  BALANCE: 6,
  /** `UserAccountOther`: VIP, coupons, cards. */
  COUNTERS: 7,
  CHECKS: 8,
  /** The session is over: the user has to sign in again. */
  SESSION: 9,
} as const

/** The type of a call. Only in a `CallRecordItem`, 1 is voice and 2 is video. */
export const VIDEO = 1
export const VOICE = 2
export type CallType = typeof VIDEO | typeof VOICE

/** `category` of a call: whether it was started on the wall of videos, or from an offer. The price depends on it. */
export const CallCategory = { ORDINARY: 1, WALL: 2, OFFER: 3 } as const

/**
 * A call begins with free time, for which a coupon pays, if `free` of its `CallAnswerInfo` or `free_flg` of its
 * `CallTimeResetInfo` is at least this number.
 */
export const FREE_TIME = 2

/** `status` of a message. `LOCAL`: a picture or voice that only its sender sees. */
export const SENT = 2
export const LOCAL = 5
export const REVOKED = 6

/** `message_type` of a chat message. */
export const MessageKind = {
  TEXT: 1,
  /** A notice of the server to both sides of the chat, with a text for each. */
  NOTICE: 2,
  VOICE: 3,
  VIDEO_CALL: 4,
  PICTURE: 5,
  GREETING: 6,
  SYSTEM_GREETING: 7,
  SYSTEM_GREETING_2: 8,
  GIFT: 11,
  STICKER: 14,
  TOPIC: 16,
  TOPIC_REPLY: 17,
  VOICE_CALL: 19,
  VOICE_GREETING: 20,
  PICTURE_GREETING: 21,
  BLIND_BOX: 22,
  PROFILE_VIDEO: 23,
  LATEST_POST: 24,
  SYSTEM_GREETING_3: 25,
  DARE: 26,
  /** Accepts a `DARE` or `TRUTH`. All three kinds of messages contain a throw of the dice. */
  CHALLENGE_REPLY: 27,
  TRUTH: 28,
  GREETING_GIFT: 30,
  ONLINE_NOTICE: 31,
} as const
export type MessageKind = (typeof MessageKind)[keyof typeof MessageKind]

/** `category` of the media in a profile. `HOME_VIDEO` is for the user's page, `COVER_VIDEO` for the wall of videos. */
export const MediaCategory = { PICTURE: 1, HOME_VIDEO: 2, VOICE: 3, COVER_VIDEO: 4 } as const
export type MediaCategory = (typeof MediaCategory)[keyof typeof MediaCategory]

/** `status` of a prepared greeting. Its numbers differ from `REVIEWING`, `PASSED` and `REFUSED`. */
export const GreetingStatus = { APPROVED: 1, REVIEWING: 2, REFUSED: 3 } as const

/** `type` of an SMS code: what it is for. */
export const SmsPurpose = {
  LOGIN: '1',
  OLD_PHONE: '2',
  WITHDRAWAL: '4',
  NEW_PHONE: '5',
  DELETION: '6',
} as const
export type SmsPurpose = (typeof SmsPurpose)[keyof typeof SmsPurpose]

/** `type` of banners: where they show. */
export const BannerPlace = { WALL: 4, VIDEO_MATCH: 5, VOICE_MATCH: 6, ENTRANCE: 7, POPUP: 8 } as const

/** `type` of a post: what it shows. */
export const PostKind = { PICTURES: 1, VIDEO: 2 } as const

/** `type` of an award. */
export const AwardKind = {
  COINS: 1,
  POINTS: 2,
  GIFT: 3,
  /** An avatar frame or chat bubble; the amount is a number of days. */
  ITEM: 4,
  CHAT_CARD: 5,
  GREETING_CARD: 6,
  VIDEO_COUPON: 7,
  MATCH_COUPON: 8,
} as const

/** `code` of refused requests to which the app reacts in a special way. */
export const RefusalCode = {
  /** The requested person or thing does not exist, or was deleted. */
  NOT_FOUND: 404,
  /** The request was signed too long ago, or the clock of the device is wrong. */
  EXPIRED: 408,
  /** The app had given up this request before it arrived, so the server has not carried it out. */
  GIVEN_UP: 409,
  SESSION_OVER: 20205,
  CALL_OVER: 20920,
  /** The man is no longer free: he has given up, or another woman was quicker. */
  MATCH_TAKEN: 30408,
  MATCH_OVER: 30410,
  NOT_ENOUGH_COINS: 120006,
  /** The user has to prepare a greeting first. */
  NO_GREETING: 120013,
  /** The user has to pass the real-name check first. */
  NO_NAME_CHECK: 120021,
  /** The user has to confirm the recharge first (`RechargeRemindData`). */
  CONFIRM_FIRST: 300022,
} as const
