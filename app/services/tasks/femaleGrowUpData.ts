import { atNewDay } from '@/core/day'
import { Held } from '@/core/held'
import { Net } from '../net'

const KEPT = 30_000

/** How a woman stands this week. */
export const FemaleGrowUpData = new Held(() => Net.femaleGrowUp(), KEPT)

atNewDay(FemaleGrowUpData.renew)
