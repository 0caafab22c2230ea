import { Changed, PASSED, REFUSED, REVIEWING } from '@contract/codes'
import type { UserIdentifyItem } from '@contract/records/media'
import type { Account } from '../account'
import { Refusal } from '../api/refusal'
import { Tickets } from '../login/tickets'
import { MINUTE } from '../time'
import type { World } from '../world'
import { tellVerdict } from './notices'

/** Attempts a day at each check. */
const MOST_ATTEMPTS = 5
/** How long a live check is valid. It shows that a living person is in front of the camera. */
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

/** The state of a check, as the app gets it. */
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

/** What users see of their own check: the selfie, or the masked name and number. */
type HandedIn = Partial<Pick<UserIdentifyItem, 'resource' | 'real_name' | 'number'>>

/** Refuses users who have not passed these checks. */
export function requirePassed(user: Account, ...names: CheckName[]): void {
  for (const name of names) {
    const { field, title } = checks[name]
    if (user[field] !== PASSED) throw new Refusal(403, `请先完成${title}`)
  }
}

/** The checks of person and name: who has handed in what, and what the reviewers said. */
export class Checks {
  /** The numbers of passed live checks. Each can be used once, by one user. */
  readonly numbers = new Tickets()
  readonly #handedIn = new Map<string, HandedIn & { reason: string }>()
  /** The names on the identity cards. */
  readonly #legalNames = new Map<Account, string>()
  readonly #attempts = new Map<string, number>()
  /** Until when a passed live check holds. */
  readonly #alive = new Map<number, number>()

  constructor(private readonly world: World) {}

  stateOf(user: Account, name: CheckName): UserIdentifyItem {
    return checkItem({ ...this.#handedIn.get(`${user.id}_${name}`), status: user[checks[name].field] })
  }

  /** Fails if the user may not take this check now. */
  admit(user: Account, name: CheckName): void {
    const { field, title } = checks[name]
    if (name === 'name') requirePassed(user, 'person')
    if (user[field] === REVIEWING) throw new Refusal(403, `${title}正在审核中，请耐心等待`)
    if (user[field] === PASSED) throw new Refusal(403, `您已通过${title}`)
    if ((this.#attempts.get(this.#day(user, name)) ?? 0) >= MOST_ATTEMPTS)
      throw new Refusal(403, `今天的${title}次数已用完，请明天再来`)
  }

  /** Opens the review of a check. The reviewer gets `files` and `text`, the user sees `handedIn`. */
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

  /** The name on the identity card. Empty until the name check is passed. */
  legalNameOf(user: Account): string {
    return user.real_name_auth === PASSED ? (this.#legalNames.get(user) ?? '') : ''
  }

  noteLegalName(user: Account, name: string): void {
    this.#legalNames.set(user, name)
  }

  /** Deletes what a user has handed in. */
  forget(user: Account): void {
    this.#legalNames.delete(user)
    for (const name of Object.keys(checks)) this.#handedIn.delete(`${user.id}_${name}`)
  }

  /** Whether this is the number of a live check that this user has passed. If so, `isAlive` is true for some time. */
  confirmAlive(user: Account, number: string): boolean {
    const now = this.world.now()
    if (this.numbers.redeem(number, now) !== String(user.id)) return false
    this.#alive.set(user.id, now + ALIVE)
    return true
  }

  isAlive(user: Account): boolean {
    return (this.#alive.get(user.id) ?? 0) > this.world.now()
  }

  /** Makes a passed live check invalid, since it counts for only one name check. */
  useUpAlive(user: Account): void {
    this.#alive.delete(user.id)
  }

  #day(user: Account, name: CheckName): string {
    return `${user.id}_${name}_${this.world.tasks.days.today}`
  }
}
