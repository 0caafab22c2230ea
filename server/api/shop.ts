import type { MemberHandlers } from './handlers'

/** Nothing is for sale yet. */
export const shop: MemberHandlers = {
  giftItem: () => ({ list: [] }),
  knapsackList: () => ({ avatar_frame: [], bubble: [], profile_effects: [], honor: [] }),
  knapsackOwnList: () => ({ list: [] }),
}
