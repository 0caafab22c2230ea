import { Door } from '@/navigation/door'
import { present } from '@/navigation/present'
import { VoicePlayer } from '@/services/media/voicePlayer'

/** The sheet with the ranges. */
export const ageFilter = new Door(() => import('./AgeFilter'))

/** Asks for an age range. Returns the chosen one, or `range` if the user cancels. */
export async function askAgeRange(range: number): Promise<number> {
  VoicePlayer.fprStop()
  return (await present(ageFilter, { range }, { look: 'sheet' })) ?? range
}
