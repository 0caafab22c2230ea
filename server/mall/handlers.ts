import { items } from './items'
import type { MemberHandlers } from '../api/handlers'

/** The decorations can be seen, but not bought yet. */
export const shop: MemberHandlers = {
  knapsackList: () => items,
  knapsackOwnList: () => ({ list: [] }),
}
