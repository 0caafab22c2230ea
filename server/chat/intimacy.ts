import { ON } from '@contract/codes'
import type { IntimacyConfigItem, IntimacyRuleItem } from '@contract/records/chat'
import { roomFlg } from '@contract/room'
import { type Account, isOfficial } from '../account'
import { Refusal } from '../api/refusal'
import type { World } from '../world'

/**
 * The prices in coins: `chatp` for a message, `voip` and `vidp` for a minute by voice and by video. The first level has
 * the lowest prices that users can set themselves, and no level costs more.
 */
const LEVELS: [exp: number, label: string, unlock: string, chatp: number, voip: number, vidp: number][] = [
  [0, '相识是缘', '文字聊天', 2, 20, 30],
  [5, '相谈甚欢', '发送语音、图片和通话', 2, 19, 29],
  [15, '渐入佳境', '上线提醒', 2, 18, 28],
  [30, '心有灵犀', '对TA隐身', 2, 17, 26],
  [150, '情投意合', '聊天更优惠', 1, 16, 24],
  [600, '难舍难分', '通话更优惠', 1, 14, 22],
  [2000, '天生一对', '专属称号', 1, 12, 20],
]

/** The intimacy that two users need for a feature. */
export const unlocks = { follow: 1, media: 5, call: 5, onlineNotice: 15, stealth: 30 }

export const levels: IntimacyConfigItem[] = LEVELS.map(([exp, label, unlock, chatp, voip, vidp], index) => ({
  level: index + 1,
  exp,
  label,
  unlock: [{ value: unlock }],
  pay_setting: { chatp, voip, vidp },
}))

/** `coin` is the intimacy from which a rule applies, `intimacy` is what each spent coin then adds. */
export const growthRules: IntimacyRuleItem[] = [
  { coin: 0, intimacy: 0.5 },
  { coin: 150, intimacy: 0.2 },
  { coin: 1500, intimacy: 0.1 },
]

export const levelAt = (intimacy: number) => levels.findLast((level) => level.exp <= intimacy)!

/** The new intimacy after coins were spent. */
export function grown(intimacy: number, coins: number): number {
  const rule = growthRules.findLast(({ coin }) => coin <= intimacy)!
  return Math.round((intimacy + coins * rule.intimacy) * 100) / 100
}

interface Prices {
  chatp: number
  voip: number
  vidp: number
}

/** The user's own prices if these are switched on, otherwise the prices for this intimacy. */
export function pricesOf(user: Account, intimacy: number): Prices {
  if (user.open_cge === ON) return { chatp: user.chatp, voip: user.voip, vidp: user.vidp }
  return levelAt(intimacy).pay_setting as unknown as Prices
}

/** The intimacy of each pair of users, in °C. Both users are informed of every change. */
export class Intimacy {
  readonly #values = new Map<string, number>()

  constructor(private readonly world: World) {}

  of(one: number, other: number): number {
    return this.#values.get(roomFlg(one, other)) ?? 0
  }

  /** Refuses if the two users are not close enough. Official accounts are always close enough. */
  check(one: Account, other: Account, needed: number): void {
    if (isOfficial(one) || isOfficial(other) || this.of(one.id, other.id) >= needed) return
    throw new Refusal(403, '倾诉值不够，再聊聊吧')
  }

  /** Raises the intimacy of two users after `payer` has spent coins on the other, and the payer's value as a guard. */
  warm(payer: number, other: number, coins: number): void {
    this.set(payer, other, grown(this.of(payer, other), coins))
    this.world.guards.add(payer, other, coins)
  }

  set(one: number, other: number, intimacy: number): void {
    const before = levelAt(this.of(one, other)).level
    this.#values.set(roomFlg(one, other), intimacy)
    const { level, label } = levelAt(intimacy)
    const change = { user_id: one, to_user_id: other, intimacy, level, level_up: level > before, label }
    for (const user of [one, other]) this.world.signal(user, 'intimacy_upgrade_signal', change)
  }

  /** Deletes all intimacies of a user. */
  forget(user: number): void {
    for (const room of this.#values.keys())
      if (room.split('_').includes(String(user))) this.#values.delete(room)
  }

  /** The users who have an intimacy with this user, the closest first. */
  friendsOf(user: number): [friend: number, intimacy: number][] {
    const friends: [number, number][] = []
    for (const [room, value] of this.#values) {
      const pair = room.split('_').map(Number)
      if (value > 0 && pair.includes(user)) friends.push([pair.find((id) => id !== user)!, value])
    }
    return friends.sort(([, a], [, b]) => b - a)
  }
}
