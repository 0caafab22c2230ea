import { atNewDay } from '@/core/day'
import { Held } from '@/core/held'
import { Net } from '../net'

const KEPT = 30_000

/** What points can be exchanged for, and how many points the user has earned today and yesterday. */
export const ExchangeData = new Held(() => Net.exchangeItem(), KEPT)

atNewDay(ExchangeData.renew)
