import { observable } from 'mobx'
import { atLogout } from '@/core/account'

/** One number for each person, such as the intimacy. People without one have the value `unknown`. */
class ByUser {
  readonly #figures = observable(new Map<number, number>())

  constructor(private readonly unknown: number) {
    atLogout(() => this.#figures.clear())
  }

  get(userId: number): number {
    return this.#figures.get(userId) ?? this.unknown
  }

  set(userId: number, figure: number): void {
    this.#figures.set(userId, figure)
  }

  /** Stores the numbers of several people. */
  parseInfo(figures: Iterable<readonly [userId: number, figure: number]>): void {
    this.#figures.merge([...figures])
  }
}

/** How close the user is to somebody, in °C. */
export const UserIntimacyModel = new ByUser(0)

/** 1 if the person is online. */
export const UserOnlineModel = new ByUser(0)

/** 1 if the user has greeted the person: buttons then open the chat instead of greeting again. */
export const UserAccostRecordModel = new ByUser(0)

/** What a minute with somebody on the wall of videos costs, in coins. */
export const WallPriceModel = new ByUser(0)

/** The kind of device that somebody uses. */
export const UserPlatformModel = new ByUser(1)
