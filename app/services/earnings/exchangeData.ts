import { atNewDay } from '@/core/day'
import { Held } from '@/core/held'
import { Net } from '../net'

const KEPT = 30_000

/** What points can be exchanged for, and what the last days have brought. */
export const ExchangeData = new Held(() => Net.exchangeItem(), KEPT)

atNewDay(ExchangeData.renew)
