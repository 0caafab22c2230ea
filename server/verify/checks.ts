import { Changed, PASSED, REFUSED, REVIEWING } from '@contract/codes'
import type { UserIdentifyItem } from '@contract/records/media'
import type { Account } from '../account'
import { Refusal } from '../api/refusal'
import { Tickets } from '../login/tickets'
import { MINUTE } from '../time'
import type { World } from '../world'
import { tellVerdict } from './notices'

const MOST_ATTEMPTS = 5
/** After a passed live check the rest has to arrive within this time. */
const ALIVE = 10 * MINUTE

const checks = {
  person: {
    field: 'real_person_auth',
    event: 'real_certification',
    title: '真人认证',
    route: 'REAL_PERSON_AUTHENTICATION',
    usualReason: '自拍与头像不是同一个人',
  },
  name: {
    field: 'real_name_auth',
    event: 'real_name',
    title: '实名认证',
    route: 'REAL_NAME_AUTHENTICATION',
    usualReason: '证件照片看不清或与填写的信息不一致',
  },
} as const

export type CheckName = keyof typeof checks

/** What a check shows of itself to the user. */
export const checkItem = (state: Partial<UserIdentifyItem>): UserIdentifyItem => ({
  status: 0,
  reason: '',
  resource: null,
  real_name: null,
  number: null,
  cover_resource: null,
  size: null,
  last_status: null,
  ...state,
})

/** A selfie, or name and number as their owner gets to see them again. */
type HandedIn = Partial<Pick<UserIdentifyItem, 'resource' | 'real_name' | 'number'>>

/** Whoever has not passed the checks before is refused. */
export function requirePassed(user: Account, ...names: CheckName[]): void {
  for (const name of names) {
    const { field, title } = checks[name]
    if (user[field] !== PASSED) throw new Refusal(403, `请先完成${title}`)
  }
}

/** The checks of person and name: who has handed in what, and what the reviewers said. */
export class Checks {
  /** Each passed live check has a number, which counts once and for one user. */
  readonly numbers = new Tickets()
  readonly #handedIn = new Map<string, HandedIn & { reason: string }>()
  /** As they stand on the papers. */
  readonly #legalNames = new Map<Account, string>()
  readonly #attempts = new Map<string, number>()
  /** Until when a passed live check holds. */
  readonly #alive = new Map<number, number>()

  constructor(private readonly world: World) {}

  stateOf(user: Account, name: CheckName): UserIdentifyItem {
    return checkItem({ ...this.#handedIn.get(`${user.id}_${name}`), status: user[checks[name].field] })
  }

  /** Refuses an attempt that may not be made now. */
  admit(user: Account, name: CheckName): void {
    const { field, title } = checks[name]
    if (name === 'name') requirePassed(user, 'person')
    if (user[field] === REVIEWING) throw new Refusal(403, `${title}正在审核中，请耐心等待`)
    if (user[field] === PASSED) throw new Refusal(403, `您已通过${title}`)
    if ((this.#attempts.get(this.#day(user, name)) ?? 0) >= MOST_ATTEMPTS)
      throw new Refusal(403, `今天的${title}次数已用完，请明天再来`)
  }

  /** Waits for the reviewer, who alone sees the files. */
  handIn(user: Account, name: CheckName, handedIn: HandedIn, files: string[], text = ''): void {
    this.admit(user, name)
    const { field, event, title, route, usualReason } = checks[name]
    const day = this.#day(user, name)
    this.#attempts.set(day, (this.#attempts.get(day) ?? 0) + 1)
    const state = { ...handedIn, reason: '' }
    this.#handedIn.set(`${user.id}_${name}`, state)
    user[field] = REVIEWING
    this.world.reviews.add({
      kind: title,
      user,
      text,
      files,
      usualReason,
      decide: (isApproved, reason) => {
        state.reason = reason
        user[field] = isApproved ? PASSED : REFUSED
        this.world.signal(user.id, 'user_change_signal', {
          type: Changed.PROFILE,
          data: { [field]: user[field] },
        })
        tellVerdict(this.world, user, { title, route, isApproved, reason })
        if (isApproved) this.world.tasks.did(user, event)
      },
    })
  }

  /** Empty until the check of the name is passed. */
  legalNameOf(user: Account): string {
    return user.real_name_auth === PASSED ? (this.#legalNames.get(user) ?? '') : ''
  }

  noteLegalName(user: Account, name: string): void {
    this.#legalNames.set(user, name)
  }

  /** What somebody has handed in is deleted. */
  forget(user: Account): void {
    this.#legalNames.delete(user)
    for (const name of Object.keys(checks)) this.#handedIn.delete(`${user.id}_${name}`)
  }

  /** A live check was passed, if the number is one of this user. */
  confirmAlive(user: Account, number: string): boolean {
    const now = this.world.now()
    if (this.numbers.redeem(number, now) !== String(user.id)) return false
    this.#alive.set(user.id, now + ALIVE)
    return true
  }

  isAlive(user: Account): boolean {
    return (this.#alive.get(user.id) ?? 0) > this.world.now()
  }

  /** It stands for one hand-in. */
  useUpAlive(user: Account): void {
    this.#alive.delete(user.id)
  }

  #day(user: Account, name: CheckName): string {
    return `${user.id}_${name}_${this.world.tasks.days.today}`
  }
}
