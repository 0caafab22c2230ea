import { observable } from 'mobx'
import { atLogout } from '@/core/account'

/** Stores a figure for each person, such as the intimacy. `unknown` is the value for people without a stored figure. */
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

  /** Stores a figure for each of several people, for example their intimacy. */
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

/** The price of a call to a woman on the wall of videos, in coins a minute. */
export const WallPriceModel = new ByUser(0)

/** The kind of device that a person uses: 1 Android, 2 iPhone. */
export const UserPlatformModel = new ByUser(1)
