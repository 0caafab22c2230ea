import { randomBytes, timingSafeEqual } from 'node:crypto'
import type { Account } from '../account'
import type { Endpoints } from '../api/handlers'
import { Refusal } from '../api/refusal'
import { keyedHash } from '../keyedHash'
import { tooManyTries } from '../login/wrongTries'
import type { World } from '../world'

export const LOCKED = 1
const OPEN = 2
export const WAS_LOCKED = 3

/** The endpoints that teenager mode blocks. */
const CLOSED: (keyof Endpoints)[] = [
  'accost',
  'sendMediaMsg',
  'callVideo',
  'callVoice',
  'callInvite',
  'callAnswer',
  'grabMaleWait',
  'grabFemaleWait',
  'grabMatch',
  'grabAnswer',
  'startWaitHeart',
  'videoFlipCall',
  'videoFlipAnswer',
  'giftGive',
  'giveBlindBox',
  'knapsackUseGift',
  'knapsackBuy',
  'rechargeBuy',
  'rechargeFirstBuy',
  'buyVP',
  // Deleting the account would end the mode.
  'logoff',
]

export const isLocked = (user: Account): boolean => user.adolescent_lock !== ''

export const lockState = (user: Account) => ({ status: isLocked(user) ? LOCKED : OPEN, pwd: '' })

/** Refuses blocked endpoints if the user is in teenager mode. */
export function checkGuardian(user: Account, name: keyof Endpoints): void {
  if (isLocked(user) && CLOSED.includes(name)) throw new Refusal(403, '青少年模式中，不能使用该功能')
}

/** A slow hash would not protect four digits, but keep the server busy. */
const hash = (password: string, salt: string) => keyedHash(`${salt} ${password}`)

/** Starts teenager mode. The guardian's password is kept as a salted hash. */
export function lock(world: World, user: Account, password: string) {
  if (isLocked(user)) return { status: WAS_LOCKED, pwd: '' } // the first password stays
  if (!/^\d{4}$/.test(password)) throw new Refusal(400, '请设置4位数字密码')
  if (world.calls.of(user)) throw new Refusal(403, '当前还有未结束的通话哦')
  world.stopMatching(user)
  const salt = randomBytes(16).toString('hex')
  user.adolescent_lock = `${salt}:${hash(password, salt)}`
  world.guardianTries.clear(String(user.id))
  return lockState(user)
}

export function unlock(world: World, user: Account, password: string) {
  if (!isLocked(user)) return lockState(user)
  const tries = world.guardianTries
  const key = String(user.id)
  const now = world.now()
  const pause = tries.pauseOf(key, now)
  if (pause > 0) throw new Refusal(429, tooManyTries('密码', pause))
  const [salt, held] = user.adolescent_lock.split(':') as [string, string]
  if (!timingSafeEqual(Buffer.from(hash(password, salt)), Buffer.from(held))) {
    tries.add(key, now)
    throw new Refusal(400, '监护密码错误')
  }
  tries.clear(key)
  user.adolescent_lock = ''
  return lockState(user)
}
