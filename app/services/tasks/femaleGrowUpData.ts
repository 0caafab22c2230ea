import type { FemaleGrowUpRsp } from '@contract/records/earnings'
import { atLogout } from '@/core/account'
import { Net } from '../net'

const KEPT = 30_000

let held: FemaleGrowUpRsp | null = null
let heldTime = 0

/** How a woman stands this week. */
export const FemaleGrowUpData = {
  /** Asks the server at most every 30 s. */
  async get(): Promise<FemaleGrowUpRsp> {
    if (held && Date.now() - heldTime < KEPT) return held
    held = await Net.femaleGrowUp()
    heldTime = Date.now()
    return held
  },
}

atLogout(() => (held = null))
