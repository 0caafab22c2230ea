import { Door } from '@/navigation/door'
import { present } from '@/navigation/present'
import { VoicePlayer } from '@/services/media/voicePlayer'

/** The sheet with the ranges. */
export const ageFilter = new Door(() => import('./AgeFilter'))

/** The age range that the user confirms, or the one he had. */
export async function askAgeRange(range: number): Promise<number> {
  VoicePlayer.fprStop()
  return (await present(ageFilter, { range }, { look: 'sheet' })) ?? range
}
