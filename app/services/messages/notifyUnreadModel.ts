import type { NotifyUnreadRsp } from '@contract/records/user'
import { Held } from '@/core/held'
import { Net } from '../net'

const KEPT = 200_000

type Counter = keyof NotifyUnreadRsp

const counters = new Held(() => Net.notifyUnread(), KEPT)

/** How many calls were missed, and how many visitors, fans, comments and answers to comments are new. */
export const NotifyUnreadModel = {
  counters,

  get: (counter: Counter): number => counters.value?.[counter] ?? 0,

  /** Sets a counter to 0, after the user has seen what it counts. */
  reset: (counter: Counter): void => counters.change((held) => ({ ...held, [counter]: 0 })),
}
