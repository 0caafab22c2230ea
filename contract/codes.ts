/*
 * Numbers that stand for the same thing in many records. What a code means in one record only is told there.
 */

/** `sex` */
export const MALE = 2
export const FEMALE = 3
export type Sex = typeof MALE | typeof FEMALE

/** `group_flg` of the accounts of the house. */
export const OFFICIAL = 3

/** A switch of an account or a chat. */
export const ON = 1
export const OFF = 2

/** How something stands that somebody has to look at first: a check of the user, his media, a post, an application. */
export const REVIEWING = 1
export const PASSED = 2
export const REFUSED = 3

/** `type` of a `user_change_signal`: what has changed of the signed-in user. Greetings have 2 more than their own type. */
export const Changed = {
  PROFILE: 1,
  MEDIA: 2,
  BALANCE: 6,
  /** Membership, coupons and other counters. */
  COUNTERS: 7,
  CHECKS: 8,
  /** He has to sign in again. */
  SESSION: 9,
} as const

/** The type of a call; `CallRecordItem` has it the other way round. */
export const VIDEO = 1
export const VOICE = 2
export type CallType = typeof VIDEO | typeof VOICE

/** `category` of a call: where it was started, which its price follows from. */
export const CallCategory = { ORDINARY: 1, WALL: 2, OFFER: 3 } as const

/** `free` of an answered call and its `free_flg`: above 1 there is a free time. */
export const FREE_TIME = 2

/** `status` of a message: seen by both sides, kept for its sender alone, taken back. */
export const SENT = 2
export const LOCAL = 5
export const REVOKED = 6

/** `message_type` of a chat message. */
export const MessageKind = {
  TEXT: 1,
  /** What the server tells the two, each side in its own words. */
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
  /** The dice thrown against a dare or a truth. */
  CHALLENGE_REPLY: 27,
  TRUTH: 28,
  GREETING_GIFT: 30,
  ONLINE_NOTICE: 31,
} as const
export type MessageKind = (typeof MessageKind)[keyof typeof MessageKind]

/** `category` of what a user shows of himself. */
export const MediaCategory = { PICTURE: 1, HOME_VIDEO: 2, VOICE: 3, COVER_VIDEO: 4 } as const
export type MediaCategory = (typeof MediaCategory)[keyof typeof MediaCategory]

/** `status` of a prepared greeting; everything else that is reviewed has other numbers. */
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
  ITEM: 4,
  CHAT_CARD: 5,
  GREETING_CARD: 6,
  VIDEO_COUPON: 7,
  MATCH_COUPON: 8,
} as const

/** `code` of a refused request, where the app does more than show the message. */
export const RefusalCode = {
  /** Whoever or whatever was asked for is gone. */
  NOT_FOUND: 404,
  /** Its signature holds no more. */
  EXPIRED: 408,
  /** The app had given it up before it came: it never counts. */
  GIVEN_UP: 409,
  SESSION_OVER: 20205,
  CALL_OVER: 20920,
  /** Somebody else was quicker. */
  MATCH_TAKEN: 30408,
  MATCH_OVER: 30410,
  NOT_ENOUGH_COINS: 120006,
  /** No greeting has been prepared. */
  NO_GREETING: 120013,
  /** The name of the user has not been checked yet. */
  NO_NAME_CHECK: 120021,
  /** A recharge has to be confirmed first. */
  CONFIRM_FIRST: 300022,
} as const
