import { atNewDay } from '@/core/day'
import { Held } from '@/core/held'
import { Net } from '../net'

const KEPT = 30_000

/** A woman's results for this week, such as her score and title. */
export const FemaleGrowUpData = new Held(() => Net.femaleGrowUp(), KEPT)

atNewDay(FemaleGrowUpData.renew)
