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

  /** The user has seen what this counter counts. */
  reset: (counter: Counter): void => counters.change((held) => ({ ...held, [counter]: 0 })),
}
