import type { NotifyUnreadRsp } from '@contract/records/user'
import { Held } from '@/core/held'
import { Net } from '../net'

const KEPT = 200_000

type Counter = keyof NotifyUnreadRsp

const counters = new Held(() => Net.notifyUnread(), KEPT)

/** The numbers of missed calls, visitors, followers and reactions to posts that the user has not seen yet. */
export const NotifyUnreadModel = {
  counters,

  get: (counter: Counter): number => counters.value?.[counter] ?? 0,

  /** Sets a counter to 0, after the user has seen what it counts. */
  reset: (counter: Counter): void => counters.change((held) => ({ ...held, [counter]: 0 })),
}
