import { MessageKind } from '@contract/codes'

interface Game {
  name: string
  /** What the player with the lower roll has to do. */
  task: string
}

const truth: Game = { name: '真心话', task: '回答问题' }
const dare: Game = { name: '大冒险', task: '做任务' }

export const isTruth = (kind: number): boolean => kind === MessageKind.TRUTH

export const gameOf = (kind: number): Game => (isTruth(kind) ? truth : dare)

/** The number of dots that a roll shows, from 1 to 6. */
export const faceOf = (dice: unknown): number => Math.min(6, Math.max(1, Number(dice) || 1))

interface Players {
  me: { id: number | null; nickname: string }
  peer: { nickname: string }
}

/** The names of the players who have to reply. `userId` is the id of one player, or 0 for both. */
export function repliersOf(userId: unknown, { me, peer }: Players): string {
  if (userId === 0) return `【${me.nickname}】、【${peer.nickname}】`
  return `【${userId === me.id ? me.nickname : peer.nickname}】`
}
