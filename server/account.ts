import { MALE, type MediaCategory, OFF, OFFICIAL, ON, PASSED } from '@contract/codes'
import type { UserMediaItem } from '@contract/records/media'
import type { UserProfile } from '@contract/records/otherUser'
import type { NotifyUnreadRsp, UserAccountInfo, UserAccountOther, UserInfo } from '@contract/records/user'
import type { Place } from './home/places'
import type { SayHello } from './mine/sayHellos'
import { DAY } from './time'

/**
 * `size`: the width of a video divided by its height, as text like "0.56". `review`: the id of the item's case in
 * `Reviews`.
 */
export type MediaItem = UserMediaItem & { size?: string; review?: number }

/** The account of a user. Most fields come from the records of the contract, under the same names. */
export interface Account
  extends
    Omit<UserInfo, 'fans' | 'friend' | 'follow' | 'adolescent_mode' | 'city'>,
    UserAccountInfo,
    UserAccountOther,
    Omit<UserProfile, 'user_id' | 'user_media'> {
  /**
   * The city where the user lives. Replies name it `city`, so a reply that spreads an account does not reveal it by
   * mistake. Others may only see `cityOf`.
   */
  town: string
  tag: string
  intro: string
  /** The user's last known place, rounded to about two kilometres; null if the app has never sent one. */
  place: Place | null
  dynamic_num: number
  media: MediaItem[]
  /** The greetings that the user has prepared, the newest first. */
  say_hellos: SayHello[]
  unread: Omit<NotifyUnreadRsp, 'follow' | 'visit'>
  /** Ids of the fans that the user has seen in the list of fans. All others are new. */
  seen_fans: ReadonlySet<number>
  /** True before the first profile is complete, and after a deletion. Others cannot find the account then. */
  new_flg: boolean
  /**
   * True once the user has used the app with the first profile. Until then, the user may send that profile again to
   * correct it.
   */
  has_entered: boolean
  registered: number
  /** When the user last sent a request. */
  seen: number
  /** True for accounts that are online without a window: simulated people and the official account. */
  always_online: boolean
  /** The WeChat identity that signs in to this account. */
  wx_id: string
  /** Salt and hash of the password that ends teenager mode; empty while it is off. */
  adolescent_lock: string
  /** When the account will be deleted, if its user has asked for that; otherwise 0. */
  leaves_at: number
  /** True for a deleted account. It stays, but emptied, since the lists and chats of other users refer to it. */
  is_gone: boolean
  /** Always fails. Without this, a reply could send a whole account by mistake, with everything that is private. */
  toJSON(): never
}

function toJSON(): never {
  throw new Error('an account is not to be told as a whole')
}

export function newAccount(id: number, now: number, known: Partial<Account>): Account {
  return {
    id,
    nickname: '',
    show_number: String(26_080_000 + id * 37),
    avatar: '',
    original_avatar: '',
    phone: '',
    invite_id: 0,
    birthday: '2000-01-01',
    sex: MALE,
    real_person_auth: 0,
    real_name_auth: 0,
    follow_rule_video: 0,
    need_follow_rule_video: 0,
    avatar_frame: 0,
    town: '',
    select: 0,
    bubble: 0,
    honor: 0,
    open_hide_guardian: 2,
    open_hide_level: 1,
    open_rob_chat: 1,
    open_stealth: 2,
    open_recv_gift_show: 1,
    open_system_accost: 1,
    open_video: 1,
    open_appo: 1,
    open_cge: 1,
    open_daily_wiring: 1,
    // Nothing reads the next five settings. They are here since the records of the contract have these fields.
    open_message: 1,
    open_rank_show: 1,
    open_city_location: 1,
    open_voice: 1,
    open_tv: 1,
    vidp: 30,
    voip: 20,
    appovidp: 30,
    chatp: 2,
    group_flg: 1,
    dynamic_num: 0,
    black_status: 0,
    hide_city: 0,
    say_hello_1: 0,
    say_hello_2: 0,
    say_hello_3: 0,
    kf_code: null,

    coin: 100,
    score: 0,
    total_score: 0,
    total_free_coin: 0,
    total_free_dot: 0,

    vp: 0,
    vp_total_day: 0,
    vp_expire: '',
    wealth: 0,
    charm: 0,
    free_call_video_num: 0,
    free_call_voice_num: 0,
    free_speed_video_num: 1,
    free_speed_voice_num: 1,
    free_appo_call_num: 0,
    free_appo_call_time: 0,
    user_chat_card: 0,
    user_accost_card: 0,
    chat_num: 0,
    new_chat_num: 0,
    online_time: 0,
    recv_video: 0,
    answer_video: 0,
    video_time: 0,

    height: 0,
    income: 0,
    weight: 0,
    emotional_state: 0,
    live: 0,
    constellation: 0,
    tag: '',
    intro: '',
    work: 0,
    date_intention: 0,
    education: 0,

    place: null,
    media: [],
    say_hellos: [],
    unread: { call: 0, dynamic_num: 0 },
    seen_fans: new Set(),
    new_flg: true,
    has_entered: false,
    registered: now,
    seen: now,
    always_online: false,
    wx_id: '',
    adolescent_lock: '',
    leaves_at: 0,
    is_gone: false,
    toJSON,
    ...known,
  }
}

export const isMember = (account: Account, now: number) =>
  account.vp_expire !== '' && Date.parse(account.vp_expire) > now

/**
 * Whether others can find this user: the first profile is complete, and the user has not asked to delete the account.
 */
export const isThere = (account: Account) => !account.new_flg && account.leaves_at === 0

export const mayHide = (account: Account, now: number) =>
  account.real_name_auth === PASSED || isMember(account, now)

/**
 * Whether the user is in stealth: neither the user nor the user's posts are recommended, and visits are not listed.
 * Followers still find the user and the posts in their own lists.
 */
export const isInStealth = (account: Account, now: number) =>
  account.open_stealth === ON && mayHide(account, now)

/** Whether the user hides something from others. Some of these settings hide it when on, others when off. */
export const hidesTown = (account: Account) => account.hide_city === 1
export const hidesCharm = (account: Account) => account.open_hide_level === OFF
export const hidesGifts = (account: Account) => account.open_recv_gift_show === OFF
export const hidesGuards = (account: Account) => account.open_hide_guardian === ON

/** The user's city as others see it; empty if the user hides it. */
export const cityOf = (account: Account) => (hidesTown(account) ? '' : account.town)

/** Whether this is an official account, such as the customer service. Chats and calls with it are free. */
export const isOfficial = (account: Pick<Account, 'group_flg'>) => account.group_flg === OFFICIAL

/**
 * Whether others get the messages and gifts of this sender. If the server has blacklisted the sender, they do not
 * arrive and cost nothing, and the sender does not notice.
 */
export const isHeard = (sender: Account) => sender.black_status !== 1

/** Whether this is a made-up person of `addPeople`. Real users have a phone number or a WeChat identity. */
export const isSeeded = (account: Account) =>
  !isOfficial(account) && !account.is_gone && account.phone === '' && account.wx_id === ''

export const isNew = (account: Account, now: number) =>
  !isOfficial(account) && !account.is_gone && now - account.registered < 7 * DAY

export const mediaOf = (account: Account, category: MediaCategory) =>
  account.media.filter((item) => item.category === category)

/** The items that others see: only approved ones. The user's old voice or video stays until the new one is approved. */
export const shownMediaOf = (account: Account, category: MediaCategory) =>
  mediaOf(account, category)
    .filter(({ status }) => status === PASSED)
    .map(({ review: _review, ...shown }) => shown)

/** For each month, the day on which the next star sign begins. */
const NEXT_SIGN = [20, 19, 21, 20, 21, 22, 23, 23, 23, 24, 23, 22]

/** The position of a birthday's star sign in the app's list. 1 is Capricorn, the sign of 1 January. */
export function constellation(birthday: string): number {
  const [, month, day] = birthday.split('-').map(Number) as [number, number, number]
  return day < NEXT_SIGN[month - 1]! ? month : (month % 12) + 1
}
