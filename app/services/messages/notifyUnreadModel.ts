import type { NotifyUnreadRsp } from '@contract/records/user'
import { Held } from '@/core/held'
import { Net } from '../net'

const KEPT = 200_000

type Counter = keyof NotifyUnreadRsp

const counters = new Held(() => Net.notifyUnread(), KEPT)

/** What has happened since the user last looked: unanswered calls, visitors, followers, answers to posts. */
export const NotifyUnreadModel = {
  counters,

  get: (counter: Counter): number => counters.value?.[counter] ?? 0,

  /** The user has looked. */
  reset: (counter: Counter): void => counters.change((held) => ({ ...held, [counter]: 0 })),
}
